import type { Page } from '@playwright/test'
import { openApp } from './phone'
import { rowsIn, scrollTo } from './reading'
import { expect, test } from './test'

const tab = (page: Page, name: string) => page.getByRole('tab', { name })
const list = (page: Page) => page.getByTestId('notifications')
test('notifications count as read after the user has looked at them for a second', async ({ page, steer }) => {
  const marks = () => steer('GET requests?path=notification/mark_notification_read')
  await page.clock.install()
  await openApp(page)
  await expect(tab(page, 'Notification')).toHaveText(/3$/)
  await tab(page, 'Notification').click()
  await expect(list(page).getByRole('article').first()).toBeVisible()
  await tab(page, 'Home').click()
  await page.clock.runFor(5000)
  expect(await marks()).toEqual([])
  await tab(page, 'Notification').click()
  await page.clock.runFor(1000)
  await expect(tab(page, 'Notification')).toHaveText('Notification')
  await expect.poll(marks).toHaveLength(1) // The badge disappears before this request arrives.
  await page.clock.runFor(5000)
  expect(await marks()).toHaveLength(1)
  // New notifications stay marked until the user leaves the tab.
  const newest = list(page).getByRole('article').first()
  const frame = () => newest.evaluate((card) => getComputedStyle(card).borderTopColor)
  const marked = await frame()
  await tab(page, 'Home').click()
  await page.clock.runFor(1000)
  await tab(page, 'Notification').click()
  await expect.poll(frame).not.toBe(marked)
  // The request named the newest notification, so all are read now.
  await openApp(page)
  await tab(page, 'Notification').click()
  await page.clock.runFor(5000)
  expect(await marks()).toHaveLength(1)
})

test('new notifications do not move the list while the user reads further down, and are at its top', async ({ page, steer }) => {
  await page.clock.install()
  await openApp(page)
  await tab(page, 'Notification').click()
  await page.clock.runFor(2000)
  const newest = await list(page).getByRole('article').first().textContent()
  await scrollTo(list(page), 40 * 96)
  const read = await rowsIn(list(page))
  await steer('POST clock', { offset: 86_400 })
  await page.clock.runFor(130_000)
  await page.mouse.click(195, read[1]!.top + 20) // By position, since several rows may begin with the same text.
  await page.clock.runFor(3000)
  await page.goBack()
  await page.clock.runFor(3000)
  await expect.poll(() => rowsIn(list(page))).toEqual(read)

  await list(page).evaluate((scroller) => void (scroller.scrollTop = 0))
  await expect(list(page).getByRole('article').first()).not.toHaveText(newest!)
})

test('new notifications are counted on the tab, even if the user has left the list scrolled down', async ({ page, steer }) => {
  await page.clock.install()
  await openApp(page)
  await tab(page, 'Notification').click()
  await expect(list(page).getByRole('article').first()).toBeVisible()
  await page.clock.runFor(2000)
  await expect(tab(page, 'Notification')).toHaveText('Notification')
  await scrollTo(list(page), 600)
  await steer('POST clock', { offset: 86_400 })
  await tab(page, 'Home').click()
  await page.clock.runFor(60_000)
  await expect(tab(page, 'Notification')).toHaveText(/\d$/)
})

test('the list warns that notifications are off, once the settings have loaded', async ({ page, steer }) => {
  const warning = page.getByText("Allow notification so you don't miss any alerts")
  const methods = { 1: { status: 2, toggle: 1 } }
  await steer('POST rules', {
    path: 'onchain/get_onchain_alert_methods',
    delay: 3000,
    body: { result: 'success', data: { methods } },
  })
  await openApp(page)
  await tab(page, 'Notification').click()
  await expect(list(page).getByRole('article').first()).toBeVisible()
  expect(await warning.count()).toBe(0)
  await expect(warning).toBeVisible()
  await page.getByRole('button', { name: 'Open', exact: true }).click()
  await expect(page.getByRole('heading', { name: 'Notification settings' })).toBeVisible()
})
