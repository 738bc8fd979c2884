import { createRequire } from 'node:module'
import type { Page } from '@playwright/test'
import type * as Axe from 'axe-core'
import { AppRoute, type RouteParams } from '@/config/routes'
import { traders } from '../sandbox/world/people'
import { LONG_PAST, openOwnApp } from './phone'
import { expect, test } from './test'

const path = createRequire(import.meta.url).resolve('axe-core/axe.min.js')
declare const axe: typeof Axe

/** For pages that show nothing, or something else, without them. */
const given: Partial<RouteParams> = {
  TOKEN_PAGE: { name: 'ETH' },
  ADDRESS_PAGE: { address: traders[0]!.address },
  ENTITY_DETAIL: { entity_id: 1 },
  SEND_NFT: { nft: { contract_address: '0x1', token_id: '1', name: 'Dawn', img_url: '/_pictures/dawn' } },
  IMAGE_DETAIL: { uri: '/_pictures/any' },
  CROP_PHOTO: { uri: '/_pictures/any' },
  BROWSER: { url: 'https://vantorel.example' },
  WEBVIEW: { url: 'https://vantorel.example', titleKey: 'about.terms_of_use' },
  CONFIRM_EMAIL: { code: '123456' },
}

/** What assistive technology cannot use in the page as it is, with the first place of each kind. */
const faults = (page: Page) =>
  page.evaluate(async () => {
    const off = { enabled: false }
    // The colours are given, and a card is named by its title, not by all that stands on it.
    const rules = { 'color-contrast': off, 'label-content-name-mismatch': off }
    const { violations } = await axe.run({ runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa'], rules })
    return violations.map(({ help, nodes }) => `${help}: ${nodes[0]?.html}`)
  })

test('assistive technology can use every page', async ({ page, sandbox }) => {
  test.slow()
  await openOwnApp(page, { secretPhrase: LONG_PAST })
  const signals = await (await fetch(`${sandbox}/api/onchain/get_latest_signals`)).json()
  const params = { ...given, SIGNAL_DETAIL: { id: signals.data.latest_signals[0].signal_id } }
  await page.addScriptTag({ path })
  for (const route of Object.values(AppRoute)) {
    await page.evaluate(
      async ([to, params]) => {
        simulator.navigate('Main') // So that pages do not pile up.
        simulator.navigate(to, params)
        await new Promise((resolve) => requestIdleCallback(resolve)) // Then it is drawn, and has asked for what it shows.
      },
      [route, params[route]] as const,
    )
    await expect(page.getByRole('progressbar').filter({ visible: true })).toHaveCount(0)
    expect.soft(await faults(page), route).toEqual([])
  }
})
