import { defineConfig } from '@playwright/test'
import { findBrowser } from './tests/browser'

export default defineConfig({
  testDir: 'tests',
  testMatch: process.env.WALK ? '*.walk.ts' : '*.test.ts', // A walk takes minutes, and is for whoever has changed texts.
  outputDir: `test-results/${process.env.WALK ? 'walk' : 'browser'}`,
  globalSetup: './tests/browser.ts',
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  reporter: [['list'], ['json', { outputFile: 'test-results/browser.json' }]],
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
