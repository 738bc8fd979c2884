import type { ServerResponse } from 'node:http'
import { serverTime, type World } from '../world.ts'
import { moveByHash } from '../world/moves.ts'
import type { Answer, Call } from './chains.ts'

type Ask = (chainId: string, call: Call) => Promise<Answer>

/**
 * Sends a block explorer's page: /_explorer/<chain id>/tx/<hash>. It also shows the transactions of `world/moves.ts`, which are
 * on no chain.
 */
export async function sendExplorerPage(response: ServerResponse, path: string, ask: Ask, world: World) {
  const [, chainId = '', hash = ''] = /^(\d+)\/tx\/(\w+)$/.exec(path) ?? []
  if (!hash) return void response.writeHead(404).end()
  const method = hash.startsWith('0x') ? 'eth_getTransactionReceipt' : 'getTransaction'
  const { result } = await ask(chainId, { method, params: [hash] })
  const transaction = result ?? moveByHash(hash, serverTime(world)) ?? 'The chain has no such transaction.'
  const facts = JSON.stringify(transaction, undefined, 2).replaceAll('<', '&lt;')
  response.writeHead(200, { 'content-type': 'text/html; charset=utf-8' }).end(
    `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>Transaction</title><style>body { font: 14px/1.6 system-ui; margin: 16px; color-scheme: light dark; overflow-wrap: anywhere }
pre { white-space: pre-wrap }</style><h1>Transaction on chain ${chainId}</h1><p>${hash}</p><pre>${facts}</pre></html>`,
  )
}
