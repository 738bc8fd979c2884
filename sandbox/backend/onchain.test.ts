import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { settings } from '@/config/settings'
import { OnchainAlertType } from '@/data/alerts/records'
import { authSelector } from '@/data/auth/selectors'
import * as label from '@/data/label/requests'
import * as alerts from '@/data/alerts/requests'
import { alertByTargetSelector, onchainAlerts } from '@/data/alerts/selectors'
import * as notification from '@/data/notification/requests'
import * as notifications from '@/data/notification/selectors'
import { takeInNewLatestSignals } from '@/data/signals/actions'
import * as onchain from '@/data/signals/requests'
import { tokensOf } from '@/data/signals/records'
import * as signals from '@/data/signals/selectors'
import * as targets from '@/data/targets/requests'
import type { Trigger } from '@/store/request'
import { outcomeOf } from '@/store/runner'
import { viewOf } from '@/store/view'
import { startPhone } from '../phone.ts'
import { type Party, traders } from '../world/people.ts'

let phone: Awaited<ReturnType<typeof startPhone>>
const ask = (trigger: Trigger) => outcomeOf(phone.dispatch(trigger))
async function answerTo<Asked extends Trigger>(trigger: Asked) {
  const outcome = await outcomeOf(phone.dispatch(trigger))
  return outcome.as === 'done' ? outcome.record! : expect.unreachable(JSON.stringify(outcome))
}
const state = () => phone.getState()
const next = { isRefresh: false }

beforeAll(async () => {
  vi.useRealTimers()
  phone = await startPhone()
  await phone.keyring.createNewVaultAndKeychain(settings.APP_DEFAULT_PASSCODE)
  await vi.waitFor(() => expect(authSelector(state()).accessToken).toBeTruthy())
})
afterAll(() => {
  phone.stop()
  expect(phone.bugs).toEqual([])
})
beforeEach(() => void vi.useRealTimers())

test('the feed loads page by page, and shows new signals once the user takes them in', async () => {
  const limit = 5
  await ask(onchain.getLatestSignals({ limit }))
  for (const _ of [2, 3]) await ask(onchain.getLatestSignals({ limit }, next))
  const loaded = signals.latestSignalsSelector(state())
  expect(new Set(loaded.map(({ signal_id }) => signal_id)).size).toBe(15)

  phone.steering.world.clockOffset += 60
  await ask(onchain.getNewLatestSignals({ limit }))
  expect(signals.latestSignalsSelector(state())).toBe(loaded)
  const [first] = signals.newLatestSignalsSelector(state())!
  phone.dispatch(takeInNewLatestSignals())
  expect(signals.latestSignalsSelector(state())[0]).toEqual(first)

  const { content, txn_data_details } = await answerTo(onchain.getSignalDetail(first!))
  const pictures = content.match(/http[^"]*_drawings[^"]*/g)!
  const logo = txn_data_details.txn_list.flatMap(({ from_logo_url, to_logo_url }) => [from_logo_url, to_logo_url]).find(Boolean)!
  for (const url of [pictures[0]!, logo]) expect((await fetch(url)).headers.get('content-type')).toBe('image/png')
})

test('an alert costs points, adds signals to the feed of its user, and finds transactions', async () => {
  const target = { alert_type: OnchainAlertType.ALERT_TOKEN, alert_target: 'ETH' }
  await ask(alerts.getAlertList({}))
  for (const alert of onchainAlerts(state())) expect(await ask(alerts.deleteOnchainAlert(alert))).toMatchObject({ as: 'done' })
  await ask(onchain.getLatestSignals({ limit: 20 }))
  const feed = viewOf(phone, onchain.getFollowingSignals, { item_per_page: 5 })
  const close = feed.open(() => {})
  await vi.waitFor(() => expect(feed.marks().loading).toBe(false))
  expect(signals.followingSignalsSelector(state())).toEqual([])

  const words = { alert_target_name: 'Ethereum', alert_target_icon: '', alert_target_logo_url: '', alert_target_type: 0 } as const
  expect(await ask(alerts.setOnchainAlert({ ...target, ...words, min_amount: 500_000, update_time: 1 }))).toMatchObject({
    as: 'done',
  })
  await vi.waitFor(() => expect(signals.followingSignalsSelector(state())).toHaveLength(5))
  await vi.waitFor(() => expect(state().user[authSelector(state()).selectedAccountUID!]?.info?.point).toBe(90))
  expect(alertByTargetSelector(state(), target)).toMatchObject({ min_amount: 500_000 })

  const [other] = signals.latestSignalsSelector(state()).filter((signal) => !tokensOf(signal).includes('ETH'))
  const another = { ...target, ...words, alert_target: tokensOf(other!)[0]!, min_amount: 0, update_time: 1 }
  await ask(alerts.setOnchainAlert(another))
  await vi.waitFor(() => expect(signals.followingSignalsSelector(state())).toContainEqual(other))
  await ask(alerts.deleteOnchainAlert(another))
  await vi.waitFor(() => expect(signals.followingSignalsSelector(state())).not.toContainEqual(other))
  close()

  // A day later, the alert has surely found something new. Within a few hours, there may be no transaction that is large enough.
  phone.steering.world.clockOffset += 86_400
  const areNew = async () => (await answerTo(alerts.getTransactionByAlertConfig({}))).items.map(({ read }) => !read)
  const [newest] = (await answerTo(alerts.getTransactionByAlertConfig({}))).items
  expect(newest!.txn_data!.tokens).toHaveProperty('ETH')
  expect(await areNew()).toContain(true)
  await ask(alerts.markOnchainAlertRead({ last_alert_data_id: newest!.alert_data_id }))
  expect(await areNew()).not.toContain(true)
})

test('notifications are unread until the user has seen them', async () => {
  await ask(notification.getNotificationList())
  expect(notifications.unreadNotificationsSelector(state())).toBeGreaterThan(0)
  const [{ notif_id: last_notif_id } = { notif_id: 0 }] = notifications.notificationListSelector(state())
  await ask(notification.markNotificationRead({ last_notif_id }))
  await ask(notification.getNotificationList())
  await ask(notification.getNotificationList(undefined, next))
  expect(notifications.unreadNotificationsSelector(state())).toBe(0)
  expect(new Set(notifications.notificationListSelector(state()).map(({ notif_id }) => notif_id)).size).toBe(20)
})

test('the transaction of a signal has details, and is listed for the address that made it', async () => {
  await ask(onchain.getLatestSignals({ limit: 20 }))
  const link = signals
    .latestSignalsSelector(state())
    .flatMap(({ txn_data_details }) => txn_data_details.txn_list)[0]!.external_link
  const [, address = '', chain = '', txn_hash = ''] = link.match(/profile\/(\w+)\/view_transaction\/0\/(\d+)\/(\w+)$/)!
  const detail = await answerTo(targets.getTransactionDetail({ chain_id: Number(chain), txn_hash }))
  expect(detail.token_actions[0]!.action_address).toBe(address)
  expect(detail.analyse_data?.link).toMatch(/^vantorel:\/\/signal-details\//)

  // The request returns only the first page. The transaction is on it, because no smaller amounts are listed before it.
  const min_amount_usd = Math.floor(detail.from_transfers[0]!.amount_in_usd)
  const list = { address, tokens: '', days: 0, min_amount_usd, txn_type: 0, sort_type: 4 }
  const found = await answerTo(targets.getTransactionsByAddress(list))
  expect(found.map((transaction) => transaction.txn_hash)).toContain(txn_hash)
})

test('the search finds a known address by its first characters', async () => {
  const [{ address }] = traders as [Party]
  const [section] = await answerTo(targets.getSuggestedTargets({ target: address.slice(0, 12) }))
  expect(section?.data[0]).toMatchObject({ address })
})

test('the value of an entity is the sum of its holdings', async () => {
  const entities = await answerTo(label.getSystemEntities({}))
  const target = String(entities.items[0]!.entity_id)
  const holdings = Object.values(await answerTo(targets.getEntityBalances({ target })))
  const worth = holdings.flatMap(({ balances }) => balances).reduce((sum, { amount_usd }) => sum + amount_usd, 0)
  const { balance_value_array } = await answerTo(targets.getOnchainPnlByEntity({ target }))
  expect(balance_value_array.at(-1)![1] / worth).toBeCloseTo(1, 3)
})
