import type { Page } from '@playwright/test'
import { expect } from './test'

export const OWN = '135790'
/** The account of somebody with a long past, and with coins on every chain. */
export const LONG_PAST = `${'test '.repeat(11)}junk`

type Saved = {
  auth: Record<string, object>
  engine: { backgroundState: { TavrinKeyringController: { selectedAccountId: string } } }
}

/** Opens the app and waits until its user is signed in: from then on nothing asks for the passcode by itself. */
export async function openApp(page: Page, phone = {}) {
  await page.addInitScript((given) => Object.assign(globalThis, { simulator: given }), phone)
  await page.goto('/')
  await expect(page.getByRole('tab', { name: 'Home' })).toBeVisible()
  await isSignedIn(page)
}

/**
 * The same on a phone that comes ready: the user has a passcode, and the wallet is open until the page is loaded anew. With a
 * secret phrase the selected account is that one; it has coins, tokens and an NFT, as everybody's has.
 */
export async function openOwnApp(
  page: Page,
  { passcode = OWN, secretPhrase }: { passcode?: string; secretPhrase?: string } = {},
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
