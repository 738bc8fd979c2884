import type { Locator } from '@playwright/test'
import { expect } from './test'

/** The first letters and the position of each row on the screen. */
export const rowsIn = (list: Locator) =>
  list.getByRole('article').evaluateAll((rows) =>
    rows
      .map((row) => ({ text: row.textContent.slice(0, 30), top: Math.round(row.getBoundingClientRect().top) }))
      .filter(({ top }) => top > 150 && top < 700)
      .sort((one, other) => one.top - other.top),
  )

/** Scrolls down to this offset, which loads the pages on the way, and waits until the rows stop moving. */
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
