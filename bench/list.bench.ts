import { chromium, type Page } from '@playwright/test'
import { buildApp } from '../sandbox/app.ts'
import installBrowser, { findBrowser } from '../tests/browser.ts'
import { serve } from './serve.ts'

const rounds = 5
const scrollMs = 15_000 // as fast as a thumb can

/** Scrolls from end to end, and gives the share of frames that came on time. */
const framesOnTime = (page: Page, list: string) =>
  page.getByTestId(list).evaluate(async (element, durationMs) => {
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

async function* scrolls() {
  await buildApp()
  installBrowser()
  const app = await serve('dist')
  const browser = await chromium.launch({ executablePath: findBrowser() })
  try {
    const page = await browser.newPage({ viewport: { width: 390, height: 844 } })
    await page.goto(`${app.url}/gallery#ManyRows`)
    for (let round = 0; round < rounds; round++) {
      const cards = await framesOnTime(page, 'cards')
      await page.getByRole('button', { name: 'Boxes' }).click()
      const boxes = await framesOnTime(page, 'boxes')
      await page.getByRole('button', { name: 'Cards' }).click()
      yield cards / boxes
    }
  } finally {
    await browser.close()
    app.close()
  }
}

export const measurements = { 'frames on time in a list of 1,000 cards, against empty boxes': scrolls }
