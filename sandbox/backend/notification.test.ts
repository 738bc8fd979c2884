import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { settings } from '@/config/settings'
import { authSelector } from '@/data/auth/selectors'
import { ComparisonType } from '@/data/topics/records'
import * as topics from '@/data/topics/requests'
import { dappAlertsSelector, topicsSelector } from '@/data/topics/selectors'
import type { Trigger } from '@/store/request'
import { outcomeOf } from '@/store/runner'
import { startPhone } from '../phone.ts'

let phone: Awaited<ReturnType<typeof startPhone>>
beforeAll(async () => {
  phone = await startPhone()
  await phone.keyring.createNewVaultAndKeychain(settings.APP_DEFAULT_PASSCODE)
  await vi.waitFor(() => expect(authSelector(phone.getState()).accessToken).toBeTruthy())
  await outcomeOf(phone.dispatch(topics.getNotificationSettings()))
})
afterAll(() => {
  phone.stop()
  expect(phone.bugs).toEqual([])
})

const price = { token_id: 'ETH', comparison_type: ComparisonType.LESS_THAN, target_price: 1000, current_price: 2000 }
const alert = { ...price, token_name: 'Ethereum', logo_url: '' }
const followed = () => ({ ...topicsSelector(phone.getState()), dapps: dappAlertsSelector(phone.getState()) })
const idOf = () => followed().tokens[0]?.alert_id ?? 0

test.each<{ ask: () => Trigger; after: Partial<ReturnType<typeof followed>> }>([
  { ask: () => topics.addTokenAlert(alert), after: { tokens: [expect.objectContaining(alert)] } },
  { ask: () => topics.removeTokenAlert({ alert_id: idOf() }), after: { tokens: [] } },
  { ask: () => topics.addDappAlert({ dapp_id: 2 }), after: { dapps: [expect.objectContaining({ dapp_id: 2 })] } },
  { ask: () => topics.addDappAlert({ dapp_id: 2 }), after: { dapps: [expect.objectContaining({ dapp_id: 2 })] } },
  { ask: () => topics.removeDappAlert({ dapp_id: 2 }), after: { dapps: [] } },
  { ask: () => topics.addTagsAlert({ tags: ['NFT', 'Bitcoin'] }), after: { tags: ['Bitcoin', 'NFT'] } },
  { ask: () => topics.removeTagsAlert({ tags: ['Bitcoin'] }), after: { tags: ['NFT'] } },
  { ask: () => topics.addTimelineAlert({ timeline_id: 1 }), after: {} },
  { ask: () => topics.removeTimelineAlert({ timeline_id: 1 }), after: {} },
])('the topics that the user follows are the same in the app and in the back end', async ({ ask, after }) => {
  expect(await outcomeOf(phone.dispatch(ask()))).toMatchObject({ as: 'done' })
  expect(followed()).toMatchObject(after)
  const { tokens, tags } = followed()
  await outcomeOf(phone.dispatch(topics.getNotificationSettings()))
  expect(followed()).toMatchObject({ tokens: tokens.map(({ alert_id }) => ({ alert_id })), tags })
})
