import type { Page } from '@playwright/test'
import { expect } from './test'

export const PASSCODE = '135790'
/** The secret phrase of an account with a long history, and with coins on every chain. */
export const LONG_PAST = `${'test '.repeat(11)}junk`

type Saved = {
  auth: Record<string, object>
  engine: { backgroundState: { TavrinKeyringController: { selectedAccountId: string } } }
}

/** Opens the app and waits until the user is signed in. Until then, the app may ask for the passcode by itself. */
export async function openApp(page: Page, phone = {}) {
  await page.addInitScript((simulator) => Object.assign(globalThis, { simulator }), phone)
  await page.goto('/')
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible()
  await isSignedIn(page)
}

/**
 * Opens the app for a user with a passcode. The wallet stays unlocked until the page reloads. With a secret phrase, its account
 * is imported and selected. Every account has coins, tokens and an NFT.
 */
export async function openOwnApp(
  page: Page,
  { passcode = PASSCODE, secretPhrase }: { passcode?: string; secretPhrase?: string } = {},
) {
  await openApp(page)
  await page.evaluate((owner) => simulator.own(owner), { passcode, secretPhrase })
  await isSignedIn(page)
}

const isSignedIn = (page: Page) =>
  expect
    .poll(async () => {
      const { auth, engine }: Saved = JSON.parse(await page.evaluate(() => localStorage['fast:redux-state'] ?? '{}'))
      return JSON.stringify(auth?.[engine?.backgroundState.TavrinKeyringController.selectedAccountId])
    })
    .toContain('"accessToken":"')
