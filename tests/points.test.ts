import type { Page } from '@playwright/test'
import { LONG_PAST, openApp, openOwnApp } from './phone'
import { expect, test } from './test'

const CLAIM = 'user/claim_promotion_code'
const refused = { result: 'error_server', data: {} }
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const open = (page: Page, route: string) => page.evaluate((to) => simulator.navigate(to), route)
const balance = (page: Page) => page.getByText('Points balance', { exact: true }).locator('..')

test.describe('a friend’s link', () => {
  const success = 'You got referred successfully by OldHand!'
  const positive = 'rgb(51, 202, 127)'

  test.describe('on a new phone', () => {
    test.use({ isNewUser: true })

    test('waits for the greeting and the first sign-in, and is claimed once', async ({ page, steer }) => {
      await page.goto('/referral?code=OLDHAND')
      await page.getByRole('button', { name: 'SKIP' }).click()
      await expect.poll(async () => (await steer('GET requests?path=user/get_user_info')).length).toBeGreaterThan(0)
      expect(await steer(`GET requests?path=${CLAIM}`)).toEqual([])
      await page.getByRole('button', { name: 'Let’s start' }).click()
      await expect(page.getByText(success)).toHaveCSS('background-color', positive)

      await button(page, 'Go to your referral page').click()
      await expect(page.getByText('Referred by')).toBeVisible()
      await expect(page.getByText('OldHand')).toBeVisible()
      expect(await steer(`GET requests?path=${CLAIM}`)).toHaveLength(1)
    })
  })

  test('is claimed with a new token where the old one has run out, whatever language the profile brings', async ({
    page,
    steer,
  }) => {
    await openApp(page)
    await page.addInitScript(() => {
      if (self === top)
        localStorage['fast:redux-state'] = localStorage['fast:redux-state'].replace(/"expiryTime":\d+/g, '"expiryTime":1')
    })
    await steer('POST rules', { path: CLAIM, times: 1, delay: 1000 })
    await page.goto('/referral/OLDHAND')
    const sheet = page.getByRole('dialog')
    await expect(sheet.getByRole('progressbar')).toBeVisible()
    await steer('POST rules', {
      path: 'user/get_user_info',
      body: { result: 'success', data: { nickname: 'Ann', lang: 'vi', point: 120 } },
    })
    const told = sheet.getByRole('alert')
    await expect(told).toHaveText(/OldHand/)
    await expect(told).not.toHaveText(success)
    await expect(told).toHaveCSS('background-color', positive)
    const claims = await steer(`GET requests?path=${CLAIM}`)
    expect(claims).toHaveLength(1)
  })
})
