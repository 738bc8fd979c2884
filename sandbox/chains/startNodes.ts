import { once } from 'node:events'
import type { AddressInfo } from 'node:net'
import { createSandbox } from '../server.ts'
import { Steering } from '../steering.ts'

/**
 * The chains for tests of the wallet: `nodes.chains.give(address)` makes somebody rich, and
 * `nodes.steering.rules.push({ path: 'node/1/eth_sendRawTransaction', times: 1, drop: true })` loses an answer.
 */
export async function startNodes() {
  const steering = new Steering()
  const server = createSandbox((_, response) => response.writeHead(404).end(), steering)
  await once(server.listen(0, '127.0.0.1'), 'listening')
  const { port } = server.address() as AddressInfo
  return {
    steering,
    chains: steering.chains,
    urlOf: (chainId: number) => `http://127.0.0.1:${port}/node/${chainId}`,
    stop: () => void server.close(),
  }
}
