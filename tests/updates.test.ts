import type { Page } from '@playwright/test'
import { expect, test } from './test'

const offer = (page: Page) => page.getByRole('dialog').filter({ hasText: /New version available|Downloading/ })
/** What waits for the app, as it finds it when it comes to the front again. */
const comeBack = (page: Page, phone: object) =>
  page.evaluate((given) => {
    simulator.set({ ...given, active: false })
    simulator.set({ active: true })
  }, phone)

test.beforeEach(async ({ page }) => {
  await page.goto('/')
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible()
  await comeBack(page, { codeUpdate: { mandatory: true } })
  await expect(offer(page).getByRole('button')).toHaveText(['Install'])
  await page.evaluate(() => simulator.set({ online: false }))
  await offer(page).getByRole('button').click()
  await expect(offer(page)).toContainText('0.00%')
})

test('needed code comes as soon as it can', async ({ page }) => {
  const started = page.waitForEvent('load')
  await page.evaluate(() => simulator.set({ online: true }))
  await started
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible()
})

test('code that is no longer needed leaves the way free for the store', async ({ page, steer }) => {
  await comeBack(page, { codeUpdate: undefined })
  await expect(offer(page)).toBeHidden()
  await steer('POST rules', {
    path: 'general/get_global_config',
    body: { data: { min_client_version: 2, latest_client_version: 2 } },
  })
  await comeBack(page, { online: true })
  await expect(offer(page).getByRole('button')).toHaveText(['Install'])
})
