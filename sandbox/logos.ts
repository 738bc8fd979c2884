import type { ServerResponse } from 'node:http'
import { Resvg } from '@resvg/resvg-js'

/** The drawing of a logo: of the kind "tokens", "networks", "exchanges" or "wallets". */
export async function logoOf(kind: string, name: string): Promise<string | undefined> {
  // "background" fills its square, so that the app can cut it round.
  const file = `@web3icons/core/svgs/${kind}/background/${name}.svg.js`
  return (await import(file).catch(() => undefined))?.default
}

/** Sends a logo: `networks/ethereum.png`, `tokens/ETH.png`, `exchanges/binance.png`, `wallets/metamask.png`. */
export async function sendLogo(response: ServerResponse, path: string) {
  const [, kind = '', name = ''] = path.match(/^(networks|tokens|exchanges|wallets)\/([\w-]+)\.png$/) ?? []
  const logo = await logoOf(kind, name)
  if (!logo) return void response.writeHead(404).end()
  // Phones draw no SVG in their image views.
  const png = new Resvg(logo, { fitTo: { mode: 'width', value: 144 } }).render().asPng()
  response.writeHead(200, { 'content-type': 'image/png', 'cache-control': 'max-age=86400' }).end(png)
}
