import type { Page } from '@playwright/test'
import { openApp } from './phone'
import { expect, test } from './test'

const SAVE = 'onchain/set_onchain_alert'
const REMOVE = 'onchain/delete_onchain_alert'
const SEARCH = 'label/search_label'
const NAME_CHECK = 'label/check_valid_label_name'
const refused = { result: 'error_server', data: {} }
const bare = '0x52908400098527886E0F7030069857D2E4169EE7'

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).filter({ visible: true }).last()
const open = (page: Page, route: string, params: object) =>
  page.evaluate(([to, params]) => simulator.navigate(to, params), [route, params] as const)
/** Starts a new alert of this kind, from the menu that users see while they follow no signals. */
async function choose(page: Page, kind: RegExp) {
  await page.getByRole('tab', { name: 'Signal' }).click()
  await page.getByRole('tab', { name: 'Following' }).click()
  await button(page, 'Create config').click()
  await button(page, kind).click()
}
const noSignals = { path: 'onchain/get_signals_by_follow', body: { result: 'success', data: { items: [] } } }

test('an alert on an address without a label suggests one, costs points, and can be removed', async ({ page, steer }) => {
  await openApp(page)
  await open(page, 'ADDRESS_PAGE', { address: bare })
  await button(page, 'Set alert').click()
  const sheet = page.getByRole('dialog')
  await expect(sheet.getByRole('textbox', { name: 'Label' })).toHaveValue('Unknown 0x52908...')
  await expect(sheet).toContainText('Points balance100')
  await sheet.getByRole('radio', { name: 'Amount' }).click()
  const amount = sheet.getByRole('textbox', { name: 'Input amount' })
  await expect(amount).toHaveValue('1,000')
  await amount.click()
  await expect.poll(() => amount.evaluate((field: HTMLInputElement) => field.selectionEnd! - field.selectionStart!)).toBe(5)
  await page.keyboard.type('2000000000')
  await button(page, 'Create, 10').click()
  const question = page.getByRole('dialog', { name: 'Alert transactions from' })
  await expect(question).toContainText('$2,000,000,000')
  await question.getByRole('button', { name: 'Cancel' }).click()
  await expect(question).toHaveCount(0)
  for (const [typed, shown, isEnough] of [
    ['', '0', false],
    ['0999', '999', false],
    ['12345x67', '1,234,567', true],
  ] as const) {
    await amount.fill(typed)
    await expect(amount).toHaveValue(shown)
    await expect(button(page, 'Create, 10')).toBeEnabled({ enabled: isEnough })
  }

  // The back end refuses the label, but the alert is set all the same.
  await steer('POST rules', { path: 'label/set_private_label', times: 1, body: refused })
  await button(page, 'Create, 10').dblclick()
  await expect(page.getByText('Set alert successfully')).toBeAttached()
  await expect(button(page, 'Edit alert')).toBeEnabled()
  const saved = await steer(`GET requests?path=${SAVE}`)
  expect(saved).toHaveLength(1)
  expect(saved[0].params).toMatchObject({ alert_type: '2', alert_target: bare.toLowerCase(), min_amount: '1234567' })
  await open(page, 'ADDRESS_PAGE', { address: bare.toLowerCase() })
  await expect(button(page, 'Edit alert')).toBeEnabled() // The address is the same in lower case, so the user does not pay twice.

  await expect(page.getByText('Set alert successfully')).not.toBeInViewport()
  await steer('POST rules', { path: REMOVE, times: 1, body: refused })
  for (const [end, then] of [
    ['Remove alert failed!', 'Edit alert'],
    ['Remove alert successfully', 'Set alert'],
  ] as const) {
    await button(page, 'Edit alert').click()
    await expect(sheet.getByRole('textbox', { name: 'Input amount' })).toHaveValue('1,234,567')
    await sheet.getByRole('button', { name: 'Remove' }).click()
    await sheet.last().getByRole('button', { name: 'Remove' }).click()
    await expect(page.getByText(end)).toBeAttached()
    await expect(button(page, then)).toBeVisible()
    await expect(page.getByText(end)).not.toBeInViewport() // While this toast is visible, another one would be dropped.
  }
  await button(page, 'Set alert').click()
  await expect(sheet).toContainText('Points balance90')
})

test('an alert does not replace the label of an address, even if the page could not load it', async ({ page, steer }) => {
  const label_wallets = [{ label_id: 1, name: 'My whale', address: bare, label_type: 1 }]
  await steer('POST rules', { path: 'onchain/get_address_basic_info', status: 503 })
  await steer('POST rules', { path: 'label/get_label_by_address', body: { result: 'success', data: { label_wallets } } })
  await openApp(page)
  await open(page, 'ADDRESS_PAGE', { address: bare })
  await button(page, 'Set alert').click()
  await expect(page.getByRole('dialog')).toContainText('My whale')
  await button(page, 'Create, 10').click()
  await expect.poll(async () => (await steer(`GET requests?path=${SAVE}`)).length).toBe(1)
  expect(await steer('GET requests?path=label/set_private_label')).toEqual([])
})

test('points that are earned while the sheet is open allow an alert, and a lost answer does not count as a failure', async ({
  page,
  steer,
}) => {
  const setPoints = (point: number) =>
    steer('POST rules', { path: 'user/get_user_info', body: { result: 'success', data: { point, lang: 'en' } } })
  await setPoints(9)
  await openApp(page)
  await open(page, 'ADDRESS_PAGE', { address: bare })
  await button(page, 'Set alert').click()
  await expect(button(page, 'Create, 10')).toBeDisabled()
  await expect(button(page, /Not enough points/)).toBeVisible()
  await steer('DELETE rules')
  await setPoints(10)
  await expect(button(page, 'Create, 10')).toBeEnabled({ timeout: 15_000 })
  await expect(button(page, /Not enough points/)).toBeHidden()
  await steer('POST rules', { path: SAVE, status: 503, times: 1 })
  await button(page, 'Create, 10').click()
  await expect(page.getByText('Set alert failed!')).toBeVisible()
  await button(page, 'Set alert').click() // The sheet has closed, so this button can be pressed again.
  await steer('POST rules', { path: SAVE, drop: true, times: 1 }) // The back end sets the alert, but the answer is lost.
  await button(page, 'Create, 10').click()
  await expect(page.getByText('Set alert successfully')).toBeVisible()
  await expect(button(page, 'Edit alert')).toBeEnabled()
})

test('a failed look-up does not mean that there is no alert, and a late answer does not replace what the user has typed', async ({
  page,
  steer,
}) => {
  const LOOK_UP = 'onchain/get_onchain_alert_by_target'
  const existing = {
    alert_id: 7,
    alert_type: 2,
    alert_target: bare.toLowerCase(),
    alert_target_name: 'My whale',
    min_amount: 75000,
  }
  await steer('POST rules', { path: LOOK_UP, body: refused })
  await openApp(page)
  await open(page, 'ADDRESS_PAGE', { address: bare })
  await button(page, 'Set alert').click()
  const sheet = page.getByRole('dialog')
  await expect(sheet.getByRole('alert')).toHaveText('We could not check whether you have this alert already.')
  await expect(sheet.getByRole('button', { name: /^Create/ })).toHaveCount(0)
  await sheet.getByRole('radio', { name: 'Amount' }).click()
  // The app also repeats the look-up by itself. Until it has this answer, it shows the button.
  await steer('POST rules', { path: LOOK_UP, delay: 5000, body: { result: 'success', data: existing } })
  await button(page, 'Try again').click()
  const amount = sheet.getByRole('textbox', { name: 'Input amount' })
  await amount.fill('90000')
  await expect(button(page, 'Create, 10')).toBeDisabled()
  await expect(sheet).toContainText('My whale')
  await expect(amount).toHaveValue('90,000')
  await button(page, 'Save').click()
  await expect
    .poll(() => steer(`GET requests?path=${SAVE}`))
    .toMatchObject([{ params: { alert_target_name: 'My whale', min_amount: '90000' } }])
})

test('a search only shows results for the text in its field', async ({ page, steer }) => {
  await steer('POST rules', noSignals)
  await openApp(page)
  await choose(page, /^Address\/Label/)
  const sheet = page.getByRole('dialog')
  await sheet.getByRole('searchbox').pressSequentially('kraken', { delay: 50 })
  await expect(sheet.getByText('Kraken 1', { exact: true })).toBeVisible()
  expect(await steer(`GET requests?path=${SEARCH}`)).toHaveLength(1)

  await steer('POST rules', { path: SEARCH, status: 503 })
  await sheet.getByRole('searchbox').fill('binance')
  await expect(sheet.getByRole('button', { name: 'Try again' })).toBeVisible({ timeout: 30_000 })
  await expect(sheet.getByText(/Kraken|No label found/)).toHaveCount(0)
  await steer('DELETE rules')
  await expect(sheet.getByText('Binance 1', { exact: true })).toBeVisible({ timeout: 30_000 })
})

test('a label can be created along with its alert, and a late check of one name does not affect the next', async ({
  page,
  steer,
}) => {
  await steer('POST rules', noSignals)
  await openApp(page)
  await choose(page, /^Address\/Label/)
  const sheet = page.getByRole('dialog')
  await sheet.getByRole('searchbox').fill(bare)
  await button(page, 'New label').click()
  const name = sheet.getByRole('textbox', { name: 'Label name' })
  const taken = sheet.getByText('This name already exists')

  // The first name is taken, but the answer that says so comes late.
  await steer('POST rules', { path: NAME_CHECK, times: 1, delay: 2500, body: { result: 'success', data: { is_valid: false } } })
  await name.fill('Old')
  await expect.poll(async () => (await steer(`GET requests?path=${NAME_CHECK}`)).length).toBe(1)
  await name.fill('Whale')
  await expect(button(page, 'Next')).toBeEnabled()
  await page.waitForTimeout(3000)
  await expect(taken).toHaveCount(0)
  await name.fill('Old')
  await expect(taken).toBeVisible()
  await expect(button(page, 'Next')).toBeDisabled()
  await name.fill('Whale')
  await button(page, 'Next').click()
  await expect(sheet).toContainText('Create alert by Label')
  await expect(sheet).toContainText('Whale')
  await button(page, 'Back').click()
  await expect(sheet.getByText('Whale')).toBeVisible()
})
