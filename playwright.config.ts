import { defineConfig } from '@playwright/test'
import { findBrowser } from './tests/browser'

// A walk takes minutes, and is for whoever has changed texts.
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
  // All checks run at once, which a busy machine does not always bear. What passes only at the second try is named at the end.
  retries: process.env.CI ? 1 : 0,
  timeout: 180_000,
  expect: { timeout: 45_000 },
  use: {
    viewport: { width: 390, height: 844 },
    navigationTimeout: 60_000,
    launchOptions: { executablePath: findBrowser() },
    screenshot: 'only-on-failure',
    // Without a film: while anything moves, that takes a processor for itself.
    trace: { mode: 'retain-on-failure', screenshots: false },
  },
})
