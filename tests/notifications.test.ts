import type { Page } from '@playwright/test'
import { openApp } from './phone'
import { rowsIn, scrollTo } from './reading'
import { expect, test } from './test'

const tab = (page: Page, name: string) => page.getByRole('tab', { name })
const list = (page: Page) => page.getByTestId('notifications')
test('whoever looks at the notifications for a second has read them', async ({ page, steer }) => {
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
  await expect.poll(marks).toHaveLength(1) // It is on its way when the sign has gone.
  await page.clock.runFor(5000)
  expect(await marks()).toHaveLength(1)
  // What was new stays marked until he leaves.
  const newest = list(page).getByRole('article').first()
  const frame = () => newest.evaluate((card) => getComputedStyle(card).borderTopColor)
  const marked = await frame()
  await tab(page, 'Home').click()
  await page.clock.runFor(1000)
  await tab(page, 'Notification').click()
  await expect.poll(frame).not.toBe(marked)
  // It was the newest: nothing is left unread.
  await openApp(page)
  await tab(page, 'Notification').click()
  await page.clock.runFor(5000)
  expect(await marks()).toHaveLength(1)
})

test('what one reads further down stays there, whatever arrives, and at the top the newest stands first', async ({
  page,
  steer,
}) => {
  await page.clock.install()
  await openApp(page)
  await tab(page, 'Notification').click()
  await page.clock.runFor(2000)
  const newest = await list(page).getByRole('article').first().textContent()
  await scrollTo(list(page), 40 * 96)
  const read = await rowsIn(list(page))
  await steer('POST clock', { offset: 86_400 })
  await page.clock.runFor(130_000)
  await page.mouse.click(195, read[1]!.top + 20) // Others may begin with the same words.
  await page.clock.runFor(3000)
  await page.goBack()
  await page.clock.runFor(3000)
  await expect.poll(() => rowsIn(list(page))).toEqual(read)

  await list(page).evaluate((scroller) => void (scroller.scrollTop = 0))
  await expect(list(page).getByRole('article').first()).not.toHaveText(newest!)
})

test('whoever has left the list half read still sees on its tab that something has arrived', async ({ page, steer }) => {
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

test('the list warns of notifications that are off once that is known', async ({ page, steer }) => {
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
