import type { Page } from '@playwright/test'
import { openApp, openOwnApp, PASSCODE } from './phone'
import { skipGreeting } from './skipGreeting'
import { expect, test } from './test'

const open = (page: Page, route: string, params = {}) =>
  page.evaluate(([to, params]) => simulator.navigate(to, params), [route, params] as const)
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last()
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true }).filter({ visible: true }).last()
const openTab = (page: Page) => page.getByRole('tab', { name: 'Account' }).click()

test('the tasks for a new user are at the top of the tab, and disappear once they are done', async ({ page }) => {
  await openApp(page)
  await openTab(page)
  const tasks = page.getByTestId('account').getByText(/^(Already have a wallet\?|Backup Wallet|Setup passcode!)$/)
  await expect(tasks).toHaveText(['Already have a wallet?', 'Backup Wallet', 'Setup passcode!'])
  await button(page, 'Skip').click()
  await expect(page.getByRole('status').getByText('You can import/remove wallet here')).toBeVisible()
  await page.reload()
  await expect(tasks).toHaveText(['Backup Wallet', 'Setup passcode!'])
  await page.evaluate((passcode) => simulator.own({ passcode }), PASSCODE)
  await expect(tasks).toHaveText(['Backup Wallet'])
})

test('theme and language stay as chosen after a restart, and a language that the service refuses does not apply', async ({
  page,
  steer,
}) => {
  await openApp(page)
  await openTab(page)
  const choose = async (setting: string, choice: string) => {
    await button(page, new RegExp(`^${setting}`)).click()
    await page.getByRole('dialog').getByText(choice, { exact: true }).click()
    await expect(page.getByRole('dialog')).toHaveCount(0)
  }
  await choose('Theme', 'Dark')
  await expect(button(page, 'Theme, Dark')).toBeVisible()
  await steer('POST rules', { path: 'user/update_user_info', status: 503 })
  await choose('Language', 'Español')
  await expect(page.getByText('Your language could not be changed.')).toBeAttached()
  await expect(button(page, 'Language, English')).toBeVisible()
  await steer('DELETE rules')
  await choose('Language', 'Español')
  await expect(button(page, 'Tema, Oscuro')).toBeVisible()
  await page.reload()
  await expect(button(page, 'Tema, Oscuro')).toBeVisible()
})

test('unlocking by face can be switched on only with a passcode, and its switch stays as it is on a full phone', async ({
  page,
}) => {
  await openApp(page, { biometry: 'FaceID' })
  await open(page, 'Setting')
  const face = page.getByRole('switch', { name: 'FaceID Verification' }).filter({ visible: true })
  await face.click()
  await expect(heading(page, 'New Passcode')).toBeVisible()
  await button(page, 'Back').click()
  await page.evaluate(() => simulator.set({ biometry: undefined }))
  await page.evaluate((passcode) => simulator.own({ passcode }), PASSCODE)
  await expect(button(page, 'Change Passcode')).toBeVisible()
  await page.evaluate(() => simulator.set({ biometry: 'FaceID' })) // Enrolled after the passcode was set.
  await face.press('Space')
  await expect(face).toBeChecked()
  await page.evaluate(() => simulator.set({ storage: 'full' }))
  await face.click()
  await expect(face).toBeChecked()
  await page.evaluate(() => simulator.set({ storage: 'works' }))
  await open(page, 'PASSCODE_N_BIOMETRICS')
  await expect(face).toBeChecked()
  await face.click()
  await expect(face).not.toBeChecked()
  await button(page, 'Back').click()
  await expect(face).not.toBeChecked()
})

test('an edited address replaces the old one but no other contact, and the bin removes the contact that was opened', async ({
  page,
}) => {
  await openOwnApp(page)
  await page.reload() // Locks the wallet.
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible()
  await open(page, 'Contacts')
  const sheet = page.getByRole('dialog')
  const address = sheet.getByRole('textbox', { name: 'Address' })
  const add = async (name: string, byte: string) => {
    await button(page, 'New Contact').click()
    await sheet.getByRole('button', { name: 'Add' }).click()
    await expect(sheet.getByRole('alert')).toHaveText('Invalid address')
    await address.fill(`0x${byte.repeat(20)}`)
    await sheet.getByRole('textbox', { name: 'Name' }).fill(name)
    await sheet.getByRole('button', { name: 'Add' }).click()
    await expect(button(page, `Edit: ${name}`)).toBeVisible()
  }
  await add('Bob', '12')
  await add('Eve', '34')
  await button(page, 'Edit: Bob').click()
  await expect(sheet.getByRole('heading')).toHaveText('Edit')
  await address.fill(`0x${'34'.repeat(20)}`)
  await sheet.getByRole('button', { name: 'Edit' }).click()
  await expect(sheet.getByRole('alert')).toHaveText('This address has already been added')
  await address.fill(`ethereum:0x${'56'.repeat(20)}@1`)
  await sheet.getByRole('button', { name: 'Edit' }).click()
  await expect(page.getByText('0x565656565...5656')).toBeVisible()
  await expect(button(page, 'Edit: Bob')).toHaveCount(1)

  await button(page, 'Edit: Bob').click()
  await sheet.getByRole('button', { name: 'Scan' }).click()
  await expect(heading(page, 'Edit')).toHaveCount(0)
  await page.evaluate(() => simulator.scan(`0x${'34'.repeat(20)}`))
  await expect(address).toHaveValue(`0x${'34'.repeat(20)}`)
  await sheet.getByRole('button', { name: 'Remove' }).click()
  await expect(button(page, 'Edit: Eve')).toBeVisible()
  await expect(button(page, 'Edit: Bob')).toHaveCount(0)
})

test('the code from a confirmation e-mail works once, on any phone', async ({ page, browser, baseURL, steer }) => {
  await openApp(page)
  const post = (path: string, body = '') =>
    page.evaluate(
      async ([to, fields]) => {
        const { auth } = JSON.parse(localStorage['fast:redux-state']!)
        const [token] = JSON.stringify(auth).match(/(?<="accessToken":")[^"]+/)!
        const headers = { 'x-vtr-access-token': token, 'content-type': 'application/x-www-form-urlencoded' }
        await fetch(`/api/user/${to}`, { method: 'POST', headers, body: fields })
      },
      [path, body] as const,
    )
  await post('update_user_info', 'email=ann@vantorel.example')
  await post('trigger_email_verification')
  const [{ code }] = (await steer('GET world')).mails

  const other = await (await browser.newContext({ baseURL })).newPage()
  await skipGreeting(other)
  await other.goto(`/confirm-email/${code}`)
  await expect(heading(other, 'Email confirmed!')).toBeVisible()
  await other.evaluate((link) => simulator.openLink(link), `vantorel://confirm-email/${code}`)
  await expect(heading(other, 'Confirmation code used!')).toBeVisible()
  await steer('POST reset')
  await other.evaluate(() => simulator.openLink('vantorel://vi/confirm-email'))
  await expect(heading(other, 'Confirmation code does not exist!')).toBeVisible()
  expect(await steer('GET requests?path=general/confirm_email_code')).toEqual([])
  await button(other, 'Back to home').click()
  await expect(other.getByRole('tab', { name: 'Home' })).toBeVisible()
})

test('the link to the wallet settings opens them each time', async ({ page }) => {
  await openOwnApp(page)
  await page.reload()
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible()
  const follow = () => page.evaluate(() => simulator.openLink('vantorel://account?section=account_setting'))
  const sheet = page.getByRole('dialog', { name: 'Wallet settings' })
  await follow()
  for (const digit of PASSCODE) await button(page, digit).click()
  await expect(sheet).toBeVisible()
  await page.keyboard.press('Escape')
  await expect(sheet).toHaveCount(0)
  await follow()
  await expect(sheet).toBeVisible()
})

test('without the service, the tab opens and no spinner stays', async ({ page, steer }) => {
  await steer('POST rules', { path: '*', status: 503 })
  await page.goto('/')
  await openTab(page)
  await expect(button(page, 'Edit profile')).toBeVisible()
  await expect(page.getByRole('progressbar').filter({ visible: true })).toHaveCount(0)
  await page
    .getByTestId('account')
    .getByText(/^0x\w{4}\.\.\.\w{4}$/)
    .click()
  await expect(heading(page, 'Edit profile')).toBeVisible()
})
