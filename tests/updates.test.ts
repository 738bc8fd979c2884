import type { Page } from '@playwright/test'
import { expect, test } from './test'

const offer = (page: Page) => page.getByRole('dialog').filter({ hasText: /New version available|Downloading/ })
/** Changes the phone while the app is in the background, and brings the app back. */
const comeBack = (page: Page, phone: object) =>
  page.evaluate((changes) => {
    simulator.set({ ...changes, active: false })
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

test('a required update is installed as soon as the phone is online', async ({ page }) => {
  const started = page.waitForEvent('load')
  await page.evaluate(() => simulator.set({ online: true }))
  await started
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible()
})

test('after an over-the-air update is withdrawn, the app can offer the one in the store', async ({ page, steer }) => {
  await comeBack(page, { codeUpdate: undefined })
  await expect(offer(page)).toBeHidden()
  await steer('POST rules', {
    path: 'general/get_global_config',
    body: { data: { min_client_version: 2, latest_client_version: 2 } },
  })
  await comeBack(page, { online: true })
  await expect(offer(page).getByRole('button')).toHaveText(['Install'])
})
