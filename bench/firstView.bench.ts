import { chromium, type Browser } from '@playwright/test'
import installBrowser, { findBrowser } from '../tests/browser.ts'
import { releases } from './releases.ts'
import { serve } from './serve.ts'

const rounds = 21

/** Milliseconds until somebody who opens the page for the first time has something to read. */
async function firstView(browser: Browser, url: string) {
  const page = await browser.newPage({ viewport: { width: 390, height: 844 } })
  await page.goto(url, { waitUntil: 'commit' })
  const time = await page.waitForFunction(
    () => document.querySelector<HTMLElement>('#root')?.innerText.trim() && performance.now(),
  )
  const elapsedMs = Number(await time.jsonValue())
  await page.close()
  return elapsedMs
}

async function* openings() {
  const { ours, bare } = await releases('web')
  installBrowser()
  const [app, bareApp] = [await serve(ours), await serve(bare)]
  const browser = await chromium.launch({ executablePath: findBrowser() })
  try {
    for (const url of [app.url, bareApp.url]) await firstView(browser, url) // The first pages also warm up the browser.
    for (let round = 0; round < rounds; round++)
      yield (await firstView(browser, app.url)) / (await firstView(browser, bareApp.url))
  } finally {
    await browser.close()
    app.close()
    bareApp.close()
  }
}

export const measurements = { 'time to the first view, against a bare app': openings }
