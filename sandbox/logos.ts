import type { ServerResponse } from 'node:http'
import { Resvg } from '@resvg/resvg-js'

/** The SVG text of a logo. `kind` is "tokens", "networks", "exchanges" or "wallets". */
export async function logoOf(kind: string, name: string): Promise<string | undefined> {
  // The "background" variant fills its square, so the app can clip it to a circle.
  const file = `@web3icons/core/svgs/${kind}/background/${name}.svg.js`
  return (await import(file).catch(() => undefined))?.default
}

/** Sends a logo: `networks/ethereum.png`, `tokens/ETH.png`, `exchanges/binance.png`, `wallets/metamask.png`. */
export async function sendLogo(response: ServerResponse, path: string) {
  const [, kind = '', name = ''] = path.match(/^(networks|tokens|exchanges|wallets)\/([\w-]+)\.png$/) ?? []
  const logo = await logoOf(kind, name)
  if (!logo) return void response.writeHead(404).end()
  // Image views on phones cannot render SVG.
  const png = new Resvg(logo, { fitTo: { mode: 'width', value: 144 } }).render().asPng()
  response.writeHead(200, { 'content-type': 'image/png', 'cache-control': 'max-age=86400' }).end(png)
}
