import { randomBytes } from 'node:crypto'
import { OnchainAlertMethodStatus, OnchainAlertMethodToggle } from '@/data/alerts/records'
import { type PartnerLink, PartnerLinkSetting, PartnerLinkType } from '@/data/partner/records'
import type { World } from '../world.ts'
import type { Watcher } from './watchers.ts'

export const newCode = () => randomBytes(4).toString('hex').toUpperCase()

export function newLink(watcher: Watcher): PartnerLink {
  const none = { chat_name: '', chat_link: '', whitelist: '', blacklist: '' }
  return {
    link_id: ++watcher.lastId,
    link_type: PartnerLinkType.UNKNOWN,
    code: newCode(),
    mute: 0,
    setting: PartnerLinkSetting.ALL,
    ...none,
  }
}

export type Chat = { code: string; type: 'TELEGRAM' | 'DISCORD'; name: string }

/**
 * Plays a user who sends a code to the alert bot. Depending on the code, the chat gets linked to the user's account, or the
 * user's alerts come by Telegram from now on. Returns false if the code is unknown or used already.
 */
export function giveCode(world: World, { code, type, name }: Chat) {
  for (const { links, methods } of Object.values(world.watchers)) {
    const link = links.find((candidate) => candidate.link_type === PartnerLinkType.UNKNOWN && candidate.code === code)
    if (link) {
      const chat_link = `/_pages/${type.toLowerCase()}`
      Object.assign(link, { link_type: PartnerLinkType[type], chat_name: name, chat_link })
      return true
    }
    const method = Object.values(methods).find((candidate) => candidate.code === code)
    if (method) {
      Object.assign(method, { status: OnchainAlertMethodStatus.VERIFIED, toggle: OnchainAlertMethodToggle.ON, code: undefined })
      return true
    }
  }
  return false
}
