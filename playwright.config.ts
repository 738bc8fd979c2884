import { defineConfig } from '@playwright/test'
import { findBrowser } from './tests/browser'

// `WALK=all` opens every page in every language. That takes minutes, and is only needed after changes to texts.
const { WALK, PHONE } = process.env
const kind = WALK ? 'walk' : PHONE ? 'phone' : 'test'
const results = `test-results/${PHONE ?? (WALK ? 'walk' : 'browser')}`

export default defineConfig({
  testDir: 'tests',
  testMatch: `*.${kind}.ts`,
  outputDir: results,
  globalSetup: './tests/browser.ts',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  reporter: [['list'], ['json', { outputFile: `${results}.json` }]],
  // `npm test` runs all checks at the same time, and a test may time out on a busy machine. It lists the tests that needed a
  // retry.
  retries: process.env.CI ? 1 : 0,
  timeout: 180_000,
  expect: { timeout: 45_000 },
  use: {
    viewport: { width: 390, height: 844 },
    navigationTimeout: 60_000,
    // Without hinting, texts have the same width as on a phone. With it, Chromium on Linux rounds each letter to whole points.
    launchOptions: { executablePath: findBrowser(), args: PHONE ? ['--font-render-hinting=none'] : [] },
    screenshot: 'only-on-failure',
    // Screenshots in the trace would keep one processor core busy during animations.
    trace: { mode: 'retain-on-failure', screenshots: false },
  },
})
