import type { Page } from '@playwright/test'
import { AppRoute, type RouteParams } from '@/config/routes'
import { traders } from '../sandbox/world/people'
import { OWN } from './phone'
import { expect } from './test'

/** For pages that show nothing, or something else, without them. */
const given: Partial<RouteParams> = {
  TOKEN_PAGE: { name: 'ETH' },
  ADDRESS_PAGE: { address: traders[0]!.address },
  ENTITY_DETAIL: { entity_id: 1 },
  VISUALIZER: { id: 42 },
  BUILD_VISUALIZER: { addresses: traders[0]!.address },
  Backup: { passcode: OWN },
  NFT_COLLECTIONS: { symbol: 'PICTURE' },
  SEND_NFT: { nft: { contract_address: '0x1', token_id: '1', name: 'Dawn', img_url: '/_pictures/dawn' } },
  IMAGE_DETAIL: { uri: '/_pictures/any' },
  CROP_PHOTO: { uri: '/_pictures/any' },
  BROWSER: { url: 'https://vantorel.example' },
  WEBVIEW: { url: 'https://vantorel.example', titleKey: 'setting.terms_and_conditions' },
  CONFIRM_EMAIL: { code: '123456' },
}

/** What each page is opened with. */
export async function paramsOfPages(sandbox: string): Promise<Partial<RouteParams>> {
  const signals = await (await fetch(`${sandbox}/api/onchain/get_latest_signals`)).json()
  return { ...given, SIGNAL_DETAIL: { id: signals.data.latest_signals[0].signal_id } }
}

/** Opens one page after the other with what it needs, and gives its route when it is drawn and has its data. */
export async function* everyPage(page: Page, sandbox: string, routes = Object.values(AppRoute)): AsyncGenerator<AppRoute> {
  const params = await paramsOfPages(sandbox)
  for (const route of routes) {
    await page.evaluate(
      async ([to, params]) => {
        simulator.navigate('Main') // So that pages do not pile up.
        simulator.navigate(to, params)
        await new Promise((resolve) => requestIdleCallback(resolve)) // Then it is drawn, and has asked for what it shows.
      },
      [route, params[route]] as const,
    )
    await expect(page.getByRole('progressbar').filter({ visible: true })).toHaveCount(0)
    yield route
  }
}
