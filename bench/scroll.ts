import type { Page } from '@playwright/test'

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
