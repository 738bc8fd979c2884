/*
 * Scrolls a list of cards and a list of empty boxes on the same gallery page, and yields the first
 * share of frames on time divided by the second. The app is built and served once for all rounds.
 * Browser and server are closed in the finally block, which also runs if a round throws or the
 * consumer stops early.
 */
import { chromium } from '@playwright/test'
import { buildApp } from '../sandbox/app.ts'
import installBrowser, { findBrowser } from '../tests/browser.ts'
import { framesOnTime } from './scroll.ts'
import { serve } from './serve.ts'

const rounds = 5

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
      // With 0.90 for the cards and 0.96 for the boxes this yields about 0.94; 1 means that the
      // cards scroll as smoothly as the boxes.
      yield cards / boxes
    }
  } finally {
    await browser.close()
    app.close()
  }
}

export const measurements = { 'frames on time in a list of 1,000 cards, against empty boxes': scrolls }
