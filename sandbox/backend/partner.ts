import { type PartnerLink, PartnerLinkType } from '@/data/partner/records'
import { newLink } from '../world/chats.ts'
import { userOf } from '../world/users.ts'
import { watcherOf } from '../world/watchers.ts'
import { type Domain, refuse, withPictures } from './domain.ts'

export const partner: Domain = {
  get: {
    get_links: (_, world, caller) => withPictures({ items: watcherOf(world, userOf(world, caller)).links }, caller),
  },
  post: {
    /** Creates a code that links a chat. An earlier code that no chat has used stops working. */
    add_link: (_, world, caller) => {
      const watcher = watcherOf(world, userOf(world, caller))
      const link = newLink(watcher)
      watcher.links = [link, ...watcher.links.filter(({ link_type }) => link_type !== PartnerLinkType.UNKNOWN)]
      return link
    },
    /** Clears the whitelist or the blacklist if the request does not contain it. */
    set_link_settings: ({ link_id, mute, setting, whitelist = '', blacklist = '' }, world, caller) => {
      const { links } = watcherOf(world, userOf(world, caller))
      const link =
        links.find((candidate) => String(candidate.link_id) === link_id) ?? refuse('error_param', 'There is no such link')
      const changes = { mute: Number(mute) as PartnerLink['mute'], setting: Number(setting) as PartnerLink['setting'] }
      return withPictures(Object.assign(link, changes, { whitelist, blacklist }), caller)
    },
    delete_link: ({ link_id }, world, caller) => {
      const watcher = watcherOf(world, userOf(world, caller))
      const left = watcher.links.filter((candidate) => String(candidate.link_id) !== link_id)
      if (left.length === watcher.links.length) refuse('error_param', 'There is no such link')
      watcher.links = left
    },
  },
}
