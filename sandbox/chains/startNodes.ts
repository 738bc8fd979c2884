import { once } from 'node:events'
import type { AddressInfo } from 'node:net'
import { createSandbox } from '../server.ts'
import { Steering } from '../steering.ts'

/**
 * Starts the chain nodes for tests of the wallet. `nodes.chains.give(address)` gives an address coins and tokens, and
 * `nodes.steering.rules.push({ path: 'node/1/eth_sendRawTransaction', times: 1, drop: true })` drops one answer.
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
