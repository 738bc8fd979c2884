import type { Page } from '@playwright/test'
import { openApp } from './phone'
import { expect, test } from './test'

const tab = (page: Page, name: string) => page.getByRole('tab', { name })
const list = (page: Page) => page.getByTestId('notifications')
/** How the rows begin that the reader sees of a list, and where they stand. */
const view = async (page: Page, testId: string) => {
  const rows = page.getByTestId(testId).getByRole('article')
  return rows.evaluateAll((all) =>
    all
      .map((row) => ({ text: row.textContent.slice(0, 20), top: Math.round(row.getBoundingClientRect().top) }))
      .filter(({ top }) => top > 100 && top < 700)
      .sort((one, other) => one.top - other.top),
  )
}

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
  await page.clock.runFor(5000)
  expect(await marks()).toHaveLength(1)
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
  await list(page).hover()
  await expect(async () => {
    await page.mouse.wheel(0, 1500)
    expect(await list(page).evaluate(({ scrollTop }) => scrollTop)).toBeGreaterThan(40 * 80)
  }).toPass()
  await page.clock.runFor(2000)
  const read = await view(page, 'notifications')
  await steer('POST clock', { offset: 86_400 })
  await page.clock.runFor(130_000)
  await page.getByText(read[2]!.text).last().click()
  await page.clock.runFor(3000)
  await page.goBack()
  await page.clock.runFor(3000)
  expect(await view(page, 'notifications')).toEqual(read)

  await list(page).evaluate((scroller) => void (scroller.scrollTop = 0))
  await expect(list(page).getByRole('article').first()).not.toHaveText(newest!)
})
