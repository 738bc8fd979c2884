import type { Locator } from '@playwright/test'
import { expect } from './test'

/** How the rows begin that the reader of a list sees, and where they stand. */
export const rowsIn = (list: Locator) =>
  list.getByRole('article').evaluateAll((rows) =>
    rows
      .map((row) => ({ text: row.textContent.slice(0, 30), top: Math.round(row.getBoundingClientRect().top) }))
      .filter(({ top }) => top > 150 && top < 700)
      .sort((one, other) => one.top - other.top),
  )

/** Scrolls down as far as this offset, which needs the pages on the way, and waits until nothing moves any more. */
export async function scrollTo(list: Locator, offset: number) {
  await expect(async () => {
    await list.evaluate((scroller, wanted) => void (scroller.scrollTop = wanted), offset)
    expect(await list.evaluate(({ scrollTop }) => scrollTop)).toBeGreaterThan(offset - 100)
  }).toPass()
  await expect(async () => {
    const before = await rowsIn(list)
    await list.page().waitForTimeout(500)
    expect(await rowsIn(list)).toEqual(before)
    expect(before.length).toBeGreaterThan(1)
  }).toPass()
}
