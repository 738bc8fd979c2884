import type { Page } from '@playwright/test'
import { AppRoute } from '@/config/routes'
import { everyPage } from './everyPage'
import { LONG_PAST, openApp, openOwnApp, PASSCODE } from './phone'
import { expect } from './test'
import { closeSheets, test } from './walk'

const FRIEND = '0x52908400098527886E0F7030069857D2E4169EE7'
const open = (page: Page, route: string, params = {}) =>
  page.evaluate(([to, params]) => simulator.navigate(to, params), [route, params] as const)
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last()
const type = async (page: Page, passcode: string) => {
  await expect(page.getByRole('img', { name: '0 / 6' })).toBeVisible()
  for (const digit of passcode) await button(page, digit).click()
}
const toast = (page: Page) => page.getByRole('status').filter({ visible: true })
/** Waits until animations have ended. */
const still = (page: Page) => page.waitForTimeout(600)

test.use({ actionTimeout: 20_000 })

test.describe('on the first start', () => {
  test.use({ isNewUser: true })
  test('the greeting', async ({ page, look }) => {
    await page.goto('/')
    for (const slide of [1, 2, 3, 4]) {
      await still(page)
      await look(`greeting ${slide}`)
      if (slide < 4) await button(page, 'Next').click()
    }
  })
})

test('lists that are still empty', async ({ page, sandbox, steer, look }) => {
  test.slow()
  const nothing = { result: 'success', data: { items: [] } }
  for (const list of ['alert_list', 'alert_data_list'])
    await steer('POST rules', { path: `onchain/get_onchain_${list}`, body: nothing })
  await openOwnApp(page)
  const routes = [
    AppRoute.ALERT,
    AppRoute.LABEL_ENTITY,
    AppRoute.ENTITIES,
    AppRoute.PARTNER_INTEGRATION,
    AppRoute.API_INTEGRATION,
    AppRoute.MY_VISUALIZER,
    AppRoute.CONTACTS,
    AppRoute.ACTIVITY_HISTORY,
    AppRoute.WALLETCONNECT_SESSIONS,
    AppRoute.REFERRAL,
    AppRoute.NOTIFICATION,
  ]
  for await (const route of everyPage(page, sandbox, routes)) await look(`empty ${route}`)
})

test('pages whose requests fail', async ({ page, sandbox, look }) => {
  test.slow()
  await openOwnApp(page)
  await page.route('**/api/**', (route) => route.fulfill({ status: 503 }))
  const routes = [AppRoute.TOKEN_PAGE, AppRoute.ADDRESS_PAGE, AppRoute.ALERT, AppRoute.MY_POINTS, AppRoute.SMART_MONEY_MOVES]
  for await (const route of everyPage(page, sandbox, routes)) await look(`failed ${route}`)
})

test('too many wrong passcodes', async ({ page, look }) => {
  test.slow()
  await openOwnApp(page)
  await open(page, 'ChangePasscode')
  for (let tried = 0; tried < 6; tried++) await type(page, '000000')
  await expect(page.getByRole('timer')).toBeVisible()
  await look('lock-down')
})

test('the offer to unlock by face, and a passcode that is repeated wrongly', async ({ page, look }) => {
  await openApp(page, { biometry: 'FaceID' })
  await open(page, 'ChangePasscode')
  await type(page, PASSCODE)
  await look('passcode, repeated')
  await look('passcode, repeated wrongly', () => type(page, '111111'))
  await type(page, PASSCODE)
  await still(page)
  await look('offer of the face')
})

test('a backup', async ({ page, look }) => {
  await openOwnApp(page, { secretPhrase: LONG_PAST })
  await open(page, 'Backup', { passcode: PASSCODE })
  await page.getByRole('button', { name: 'Next' }).first().click()
  await look('backup, refused')
  for (const memo of await page.getByRole('checkbox').all()) await memo.click()
  const next = page.getByRole('button', { name: 'Next' })
  await next.first().click()
  await still(page)
  await look('backup, words')
  await next.last().click()
  await still(page)
  await button(page, 'Complete').click()
  await look('backup, order')
})

test('a new chat', async ({ page, look }) => {
  await openOwnApp(page)
  await open(page, 'PARTNER_INTEGRATION')
  await button(page, 'New integration').click()
  // The text stays in the page after the message has disappeared.
  await expect(page.getByText('Code has been created')).toBeAttached()
  await expect(toast(page)).toHaveCount(0)
  await look('linking guide, Telegram')
  await page.getByRole('radio', { name: 'Discord' }).click()
  await look('linking guide, Discord')
})

test('a new label', async ({ page, look }) => {
  await openOwnApp(page)
  let made = 0
  await look('label toast', async () => {
    await expect(toast(page)).toHaveCount(0)
    const name = `My whale ${++made}` // Each label needs a name and an address of its own.
    await open(page, 'CREATE_LABEL', { name, address: `0x${String(made).repeat(40)}` })
    await page.getByRole('button').filter({ visible: true }).last().click()
    await expect(toast(page)).toContainText(name)
    await still(page)
  })
})

test('a payment on its way', async ({ page, sandbox, look }) => {
  test.slow()
  const node = (method: string, ...params: unknown[]) =>
    fetch(`${sandbox}/node/1`, { method: 'POST', body: JSON.stringify({ method, params }) })
  await openOwnApp(page, { secretPhrase: LONG_PAST })
  await page.getByRole('tab', { name: 'Wallet' }).click()
  await expect(button(page, /^10 ETH/)).toBeVisible()
  await node('evm_setAutomine', false)
  await open(page, 'SEND_TOKEN')
  await page.getByLabel('Amount').fill('0.25')
  await page.getByRole('textbox', { name: 'To', exact: true }).fill(FRIEND)
  await button(page, 'Next').click()
  await button(page, 'Confirm').click()
  await page.getByRole('tab', { name: 'History' }).click()
  await expect(button(page, /^Sent/)).toBeVisible()
  await expect(toast(page)).toHaveCount(0)
  await look('payment under way')
  await button(page, 'Cancel').click()
  await still(page)
  await look('payment, called back')
  await closeSheets(page)
  await button(page, /^Sent/).click()
  await button(page, 'Speed up').click()
  await still(page)
  await look('payment, sped up')
  await closeSheets(page)
  await node('evm_mine')
  await expect(page.getByText('Transaction #0 complete!')).toBeVisible({ timeout: 40_000 })
  await button(page, /^Sent/).click()
  await still(page)
  await look('payment, details')
})

test('the requests of a dapp', async ({ page, context, look }) => {
  test.slow()
  await openOwnApp(page)
  const site = await context.newPage()
  await site.goto('/_dapp')
  const ask = (name: string) => site.getByRole('button', { name, exact: true }).click()
  await ask('Connect a wallet')
  const link = site.getByLabel('Link', { exact: true })
  await expect(link).toHaveText(/^wc:/)
  await page.evaluate((text) => simulator.openLink(text), (await link.textContent())!)
  for (const [question, answer] of [
    ['connect', 'Connect'],
    ['Sign a message', 'Sign'],
    ['Switch to BNB Chain', 'Cancel'],
    ['Approve USDT', 'Reject'],
    ['Pay 0.25', 'Reject'],
  ] as const) {
    if (question !== 'connect') await ask(question)
    await expect(button(page, answer)).toBeVisible()
    await still(page)
    await look(`site, ${question}`)
    await button(page, answer).click()
    await expect(button(page, 'OK')).toBeVisible()
    await still(page)
    if (question === 'connect' || question === 'Pay 0.25') await look(`site, ${question}, answered`)
    await button(page, 'OK').click()
    await expect(page.getByRole('dialog')).toHaveCount(0)
  }
  await open(page, 'WALLETCONNECT_SESSIONS')
  await button(page, 'Kite Swap').click()
  await still(page)
  await look('site, end of session')
})

test('codes for points', async ({ page, look }) => {
  await openOwnApp(page)
  await page.evaluate(() => simulator.openLink('vantorel://referral?code=OLDHAND'))
  await expect(page.getByRole('dialog').getByRole('alert')).toBeVisible()
  await still(page)
  await look('friend’s link')
  await closeSheets(page)
  await open(page, 'CLAIM_REWARD')
  await page.getByRole('textbox').filter({ visible: true }).fill('SIGNALS1500')
  await button(page, 'Claim').click()
  await expect(button(page, 'Done')).toBeVisible()
  await still(page)
  await look('claimed code')
})

test('a token that the service does not follow', async ({ page, look }) => {
  await openOwnApp(page)
  await open(page, 'TOKEN_PAGE', { name: 'XYZ' })
  await expect(button(page, 'Request')).toBeVisible()
  await look('unknown token')
  await button(page, 'Request').click()
  await still(page)
  await look('unknown token, request')
})

test('an optional update, and a required one', async ({ page, steer, look }) => {
  await openApp(page)
  for (const min_client_version of [1, 2]) {
    const data = { min_client_version, latest_client_version: 2 }
    await steer('POST rules', { path: 'general/get_global_config', body: { result: 'success', data } })
    await page.reload()
    await expect(page.getByRole('dialog')).toBeVisible()
    await still(page)
    await look(min_client_version === 1 ? 'newer version' : 'needed version')
  }
})

test('a phrase whose keys belong to several users', async ({ page, steer, look }) => {
  await openOwnApp(page)
  const linked_accounts = [{ address: FRIEND, nickname: 'Ann', avatar_url: '' }]
  await steer('POST rules', { path: 'auth/get_linked_account', body: { result: 'success', data: { linked_accounts } } })
  await open(page, 'ImportAccount')
  await page.getByRole('textbox').filter({ visible: true }).fill(LONG_PAST)
  await button(page, 'Import').click()
  await expect(page.getByRole('dialog')).toBeVisible()
  await still(page)
  await look('linked accounts')
})

test('maintenance', async ({ page, look }) => {
  await openApp(page)
  await page.evaluate(() => {
    simulator.set({ remoteConfig: { is_maintainance_app: 'true' }, active: false })
    simulator.set({ active: true })
  })
  await expect(page.getByRole('tab')).toHaveCount(0)
  await look('maintenance')
})

test('the backup warning for a user with coins', async ({ page, look }) => {
  await openOwnApp(page)
  await page.getByRole('tab', { name: 'Wallet' }).click()
  await expect(button(page, /^10 ETH/)).toBeVisible()
  await page.goto('/')
  await expect(page.getByRole('dialog')).toBeVisible()
  await still(page)
  await look('backup warning')
})

test('nodes and flows of a graph', async ({ page, sandbox, look }) => {
  const { data } = await (await fetch(`${sandbox}/api/graph/get_details?graph_id=42`)).json()
  const { from_address, to_address } = data.edge_list[0]
  await openOwnApp(page)
  await open(page, 'VISUALIZER', { id: 42 })
  await expect(button(page, 'PnL overview')).toBeVisible()
  const drawing = page.getByTitle('Visualizer').contentFrame().locator('body')
  for (const [type, value] of [
    ['ACCOUNT_DETAIL', from_address],
    ['EDGE_DETAIL', `${from_address}-${to_address}`],
  ]) {
    await expect(async () => {
      // The message that the graph sends when the user presses a node or a flow.
      await drawing.evaluate((_, press) => parent.postMessage(JSON.stringify(press), '*'), { type, value })
      await expect(page.getByRole('dialog')).toBeVisible({ timeout: 1000 })
    }).toPass()
    await still(page)
    await look(`graph, ${type === 'EDGE_DETAIL' ? 'flow' : 'node'}`)
    await closeSheets(page)
  }
})
