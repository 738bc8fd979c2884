import type { Page } from '@playwright/test'
import type { App } from './browser.ts'

const scrollMs = 15_000 // as fast as a thumb can

/** Scrolls from end to end, and gives the share of frames that came on time. */
export const framesOnTime = (page: Page, list: string) =>
  page
    .getByTestId(list)
    .first()
    .evaluate(async (element, durationMs) => {
      const frame = () => new Promise(requestAnimationFrame)
      const start = await frame()
      let [last, all, onTime] = [start, 0, 0]
      while (last < start + durationMs) {
        element.scrollTop = (element.scrollHeight - element.clientHeight) * ((last - start) / durationMs)
        const now = await frame()
        all++
        if (now - last < 25) onTime++ // at 60 frames a second, one that has not missed its turn
        last = now
      }
      return onTime / all
    }, scrollMs)

/** Scrolls a list of the app and plain boxes in turn. */
export async function* scrollAgainstBoxes({ browser, url }: App, page: Page, list: string) {
  const plain = await browser.newPage({ viewport: { width: 390, height: 844 } })
  await plain.goto(`${url}/gallery#ManyRows`)
  await plain.getByRole('button', { name: 'Boxes' }).click()
  for (let round = 0; round < 5; round++) {
    await page.bringToFront()
    const rows = await framesOnTime(page, list)
    await plain.bringToFront()
    yield rows / (await framesOnTime(plain, 'boxes'))
  }
}
