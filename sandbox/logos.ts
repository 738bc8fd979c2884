import type { ServerResponse } from 'node:http'
import { Resvg } from '@resvg/resvg-js'

/** Sends a logo: `networks/ethereum.png`, `tokens/ETH.png`, `exchanges/binance.png`, `wallets/metamask.png`. */
export async function sendLogo(response: ServerResponse, path: string) {
  const [, kind, name] = path.match(/^(networks|tokens|exchanges|wallets)\/([\w-]+)\.png$/) ?? []
  // "background" fills its square, so that the app can cut it round.
  const logo = await import(`@web3icons/core/svgs/${kind}/background/${name}.svg.js`).catch(() => undefined)
  if (!logo) return void response.writeHead(404).end()
  // Phones draw no SVG in their image views.
  const png = new Resvg(logo.default, { fitTo: { mode: 'width', value: 144 } }).render().asPng()
  response.writeHead(200, { 'content-type': 'image/png', 'cache-control': 'max-age=86400' }).end(png)
}
