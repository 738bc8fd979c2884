import type { Page } from '@playwright/test'
import { openApp, PASSCODE } from './phone'
import { expect, test } from './test'

const heading = (page: Page, name: string) => expect(page.getByRole('heading', { name, exact: true })).toBeVisible()
const openTab = (page: Page, name: string) => page.getByRole('tab', { name }).click()
const openLink = (page: Page, path: string) => page.evaluate((link) => simulator.openLink(link), `vantorel://${path}`)
const set = (page: Page, phone: object) => page.evaluate((given) => simulator.set(given), phone)
/** Presses the browser's back button. Nothing awaits it, since Playwright waits for a page load that may never come. */
const goBack = (page: Page) => void page.goBack().catch(() => {})
async function type(page: Page, passcode: string) {
  await expect(page.getByRole('img', { name: '0 / 6' })).toBeVisible()
  for (const digit of passcode) await page.getByRole('button', { name: digit, exact: true }).click()
}

test('a user who leaves a page while it loads is not taken back to it', async ({ page, steer }) => {
  test.slow()
  const TIME = 'general/get_current_ts' // The wallet cannot be unlocked without this request.
  await openApp(page, { biometry: 'FaceID' })
  await page.reload()
  await heading(page, 'Recent alerts')
  await steer('POST rules', { path: TIME, drop: true })
  await openLink(page, 'backup')
  await expect(page.getByText('Unable to connect to the server')).toBeVisible()
  await steer('DELETE rules')

  // The wallet is unlocked only after the user has gone to the signals, and must not open then.
  await steer('POST rules', { path: TIME, delay: 2000 })
  await openTab(page, 'Wallet')
  await openTab(page, 'Signal')
  await openLink(page, 'token/X')
  await steer('DELETE rules')

  // The connection is lost while the new passcode is stored. The offer to unlock by face is above the offline notice.
  await page.evaluate(() => simulator.navigate('ChangePasscode'))
  await type(page, PASSCODE)
  await heading(page, 'Repeat new passcode')
  await type(page, PASSCODE)
  await set(page, { online: false })
  await expect(page.getByRole('dialog').getByRole('button', { name: 'Yes' })).toBeInViewport()
  goBack(page)
  await expect(page.getByText('Passcode changed succesfully')).toBeVisible()
  await heading(page, 'Are you on the moon?')
  await openLink(page, 'profile/0x28c6c06298d514db089934071355e5743bf21d60')
  await expect(page).toHaveURL(/profile\/0x28c6\w+$/)
  goBack(page)
  await heading(page, 'Are you on the moon?')
  await set(page, { online: true })
  await page.getByRole('button', { name: 'Try again' }).dblclick()
  await expect(page).toHaveURL(/token\/X$/)

  // "Back" only closes the lock screen. A link that arrives while it is open waits until it has closed.
  await set(page, { keychain: 'fails' })
  await openLink(page, 'backup')
  await heading(page, 'Verify Account')
  goBack(page)
  await expect(page).toHaveURL(/token\/X$/)
  await openLink(page, 'backup')
  await heading(page, 'Verify Account')
  await openLink(page, 'entity/1')
  await heading(page, 'Verify Account')
  await type(page, PASSCODE.slice(0, 5))
  await steer('POST rules', { path: TIME, delay: 2000 })
  await page.getByRole('button', { name: PASSCODE[5], exact: true }).click()
  await expect(page.getByRole('button', { name: 'Delete' })).toHaveCount(0) // The keys below the loading cover cannot be reached.
  await expect(page).toHaveURL(/entity\/1$/)
  await page.getByRole('button', { name: 'Back' }).first().click()
  await expect(page).toHaveURL(/token\/X$/)
  await page.getByRole('button', { name: 'Back' }).first().click()
  await expect(page).toHaveURL(/signals$/)
})

test('a new language keeps all open pages, and waits until the user has finished typing', async ({ page, steer }) => {
  const PROFILE = 'user/get_user_info'
  await steer('POST rules', { path: PROFILE, status: 503 })
  await openApp(page)
  await openTab(page, 'Signal')
  for (const route of ['TOKEN_MONITOR', 'SEARCH_BY_TOKEN_SYMBOL']) await page.evaluate((to) => simulator.navigate(to, {}), route)
  await page.getByRole('searchbox', { name: 'Search by token symbol...' }).fill('E')

  await steer('POST rules', { path: PROFILE, body: { result: 'success', data: { lang: 'vi' } } })
  await expect.poll(() => page.evaluate(() => localStorage['fast:redux-state'])).toContain('"lang":"vi"')
  const search = page.getByRole('searchbox').filter({ visible: true })
  await expect(search).toHaveAccessibleName('Search by token symbol...')
  await search.blur()
  await expect(search).toHaveAccessibleName('Tìm theo ký hiệu token...')
  await expect(search).toHaveValue('E')
  await page.goBack()
  await heading(page, 'Theo dõi token')
  await page.goBack()
  await heading(page, 'Tín hiệu')
  await expect(page).toHaveURL(/signals$/)
})
