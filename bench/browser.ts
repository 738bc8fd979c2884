import { type Browser, chromium } from '@playwright/test'
import { buildApp } from '../sandbox/app.ts'
import installBrowser, { findBrowser } from '../tests/browser.ts'
import { serve } from './serve.ts'

export type App = { browser: Browser; url: string }

/** Hands the built app to a measurement, with a browser and an outside world of its own. */
export async function* on(measure: (app: App) => AsyncIterable<number>) {
  await buildApp()
  installBrowser()
  const app = await serve('dist')
  const browser = await chromium.launch({ executablePath: findBrowser() })
  try {
    yield* measure({ browser, url: app.url })
  } finally {
    await browser.close()
    app.close()
  }
}
