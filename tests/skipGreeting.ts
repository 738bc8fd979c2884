import type { Page } from '@playwright/test'

/** Makes the app open in this page as for a user who has seen the greeting. */
export async function skipGreeting(page: Page) {
  await page.addInitScript(() => {
    // Sandboxed frames have no storage.
    if (self === top) localStorage['fast:redux-state'] ??= '{"onboarding":{"isFirstTime":false}}'
  })
  return page
}
