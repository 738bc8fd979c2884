import type { Page } from '@playwright/test'
import { expect, test } from './test'

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const row = (page: Page, count: number) => page.getByText(`Row ${count}`, { exact: true })

test('a list asks for its pages one by one, and stops at the end', async ({ page }) => {
  await page.goto('/gallery#PagedList')
  await row(page, 1).hover()
  await expect(async () => {
    await page.mouse.wheel(0, 1000)
    await expect(row(page, 50)).toBeInViewport({ timeout: 100 })
  }).toPass()
  for (let turn = 0; turn < 5; turn++) await page.mouse.wheel(0, turn % 2 ? 1000 : -1000)
  // After the first page, two more with rows, and an empty one.
  await expect(page.getByText('Asked: first, next, next, next', { exact: true })).toBeVisible()
})

test('pulling a list down loads new rows', async ({ page }) => {
  await page.goto('/gallery#PagedList')
  await row(page, 6).scrollIntoViewIfNeeded() // Scrolling during the pull would shorten it.
  await row(page, 2).hover()
  await page.mouse.down()
  await row(page, 6).hover()
  await page.mouse.up()
  await expect(row(page, 0)).toBeInViewport({ ratio: 1 })
})

test('a list says that it is empty only after a successful answer', async ({ page }) => {
  await page.goto('/gallery#PagedList')
  await expect(row(page, 1)).toBeVisible()
  await page.evaluate(() => {
    const seen: string[] = ((window as any).seen = [])
    new MutationObserver(() => {
      const now = ['No rows', 'Cannot load rows'].find((text) => document.body.innerText.includes(text)) ?? 'nothing'
      if (seen.at(-1) !== now) seen.push(now)
    }).observe(document.body, { childList: true, subtree: true })
  })
  await press(page, 'failure')
  await expect(page.getByText('Cannot load rows')).toBeVisible()
  await press(page, 'nothing')
  await expect(page.getByText('No rows')).toBeVisible()
  expect(await page.evaluate(() => (window as any).seen)).toEqual(['nothing', 'Cannot load rows', 'nothing', 'No rows'])
})

test('the state of one row does not appear in another row that reuses its view', async ({ page }) => {
  await page.goto('/gallery#ManyRows')
  await press(page, 'Keep 1')
  await press(page, 'Keep 2')
  await page.getByTestId('cards').evaluate((list) => void (list.scrollTop = 20_000))
  await expect(page.getByText('90 minutes')).toBeVisible()
  await expect(page.getByRole('button', { name: /^Forget/ })).toHaveCount(0)
})

test('rows that change their size while they are being removed do not break the list', async ({ page }) => {
  await page.goto('/gallery#List')
  await press(page, 'Leave two')
  await expect(page.getByText('2 rows').first()).toBeVisible()
  await expect(row(page, 3)).toHaveCount(0)
})
