import type { Page } from '@playwright/test'
import { AppRoute, type RouteParams } from '@/config/routes'
import { traders } from '../sandbox/world/people'
import { PASSCODE } from './phone'
import { expect } from './test'

/** Parameters of the pages that need some to show their content. */
const fixedParams: Partial<RouteParams> = {
  TOKEN_PAGE: { name: 'ETH' },
  ADDRESS_PAGE: { address: traders[0]!.address },
  ENTITY_DETAIL: { entity_id: 1 },
  VISUALIZER: { id: 42 },
  BUILD_VISUALIZER: { addresses: traders[0]!.address },
  Backup: { passcode: PASSCODE },
  NFT_COLLECTIONS: { symbol: 'PICTURE' },
  SEND_NFT: { nft: { contract_address: '0x1', token_id: '1', name: 'Dawn', img_url: '/_pictures/dawn' } },
  IMAGE_DETAIL: { uri: '/_pictures/any' },
  CROP_PHOTO: { uri: '/_pictures/any' },
  BROWSER: { url: 'https://vantorel.example' },
  WEBVIEW: { url: 'https://vantorel.example', titleKey: 'setting.terms_and_conditions' },
  CONFIRM_EMAIL: { code: '123456' },
}

/** The parameters with which each page is opened. */
export async function paramsOfPages(sandbox: string): Promise<Partial<RouteParams>> {
  const signals = await (await fetch(`${sandbox}/api/onchain/get_latest_signals`)).json()
  return { ...fixedParams, SIGNAL_DETAIL: { id: signals.data.latest_signals[0].signal_id } }
}

/** Opens one page after the other, and yields its route once the page has its data. */
export async function* everyPage(page: Page, sandbox: string, routes = Object.values(AppRoute)): AsyncGenerator<AppRoute> {
  const params = await paramsOfPages(sandbox)
  for (const route of routes) {
    await page.evaluate(
      async ([to, params]) => {
        simulator.navigate('Main') // Closes the previous page.
        simulator.navigate(to, params)
        await new Promise((resolve) => requestIdleCallback(resolve)) // By then the page is rendered and has sent its requests.
      },
      [route, params[route]] as const,
    )
    await expect(page.getByRole('progressbar').filter({ visible: true })).toHaveCount(0)
    yield route
  }
}
