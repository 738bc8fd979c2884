import type { Page } from '@playwright/test'

/** The app opens in this page as for somebody who has seen its greeting. */
export async function greeted(page: Page) {
  await page.addInitScript(() => {
    if (self === top) localStorage['fast:redux-state'] ??= '{"onboarding":{"isFirstTime":false}}' // Frames of others have no storage.
  })
  return page
}
