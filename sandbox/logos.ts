import type { ServerResponse } from 'node:http'

/** Sends the logo of a chain or a token: `networks/ethereum.svg`, `tokens/ETH.svg`. */
export async function sendLogo(response: ServerResponse, path: string) {
  const [, kind, name] = path.match(/^(networks|tokens)\/([\w-]+)\.svg$/) ?? []
  const file = `@web3icons/core/svgs/${kind}/background/${name}.svg.js`
  const logo = await import(file).catch(() => undefined)
  if (!logo) return void response.writeHead(404).end()
  response.writeHead(200, { 'content-type': 'image/svg+xml', 'cache-control': 'max-age=86400' }).end(logo.default)
}
