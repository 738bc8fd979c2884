import { expect, test } from 'vitest'
import type { GraphDetail, GraphFilter, GraphTransfer } from '@/data/graph/records'
import { accountInfo, edgeInfo, exchangeOverview, filterGraph, linksOf } from './flows'

const HOUR = 3600
/** A graph of two addresses of a user, an exchange and an unknown address. */
const graph = graphOf({
  ETH: [
    ['mine', 'exchange', 1, 1, 4000],
    ['exchange', 'mine', 0, 2, 6000],
    ['exchange', 'mine', 0.5, 2, 6000],
    ['mine', 'spare', 2, 1, 4000],
  ],
  USDT: [['mine', 'stranger', 30, 90, 90, 56]],
})

type Row = [from: string, to: string, hour: number, amount: number, usd: number, chain?: number]
function graphOf(tokens: Record<string, Row[]>) {
  const edges = new Map<string, GraphDetail['edge_list'][number]>()
  for (const [symbol, rows] of Object.entries(tokens)) {
    for (const [from_address, to_address, hour, amount, amount_usd, chain_id = 1] of rows) {
      const edge = edges.get(from_address + to_address) ?? { from_address, to_address, tokens: {} }
      edges.set(from_address + to_address, edge)
      const txns: GraphTransfer[] = (edge.tokens[symbol] ??= { txns: [] }).txns
      txns.push({ txn_hash: `${symbol} ${hour}`, chain_id, txn_ts: hour * HOUR, from_address, to_address, amount, amount_usd })
    }
  }
  return {
    address_list: ['mine', 'spare'],
    vertex_dict: { mine: {}, spare: {}, exchange: {}, stranger: {} },
    token_infos: { ETH: { price: 5000 } },
    edge_list: Array.from(edges.values()),
  } as unknown as GraphDetail
}

const all: GraphFilter = {
  tokens: [],
  chain: '',
  thresholdOption: 1,
  customThresholdMin: 0,
  customThresholdMax: 100_000,
  timeRange: { type: 1, value: { startTime: 0, endTime: 0 } },
}
const hashesOf = ({ edge_list }: GraphDetail) =>
  edge_list.flatMap(({ tokens }) => Object.values(tokens).flatMap(({ txns }) => txns.map(({ txn_hash }) => txn_hash))).sort()

test.each<[string, Partial<GraphFilter>, string[], shown: string]>([
  ['no token', {}, ['ETH 0', 'ETH 0.5', 'ETH 1', 'ETH 2', 'USDT 30'], 'mine spare exchange stranger'],
  ['a token', { tokens: ['USDT'] }, ['USDT 30'], 'mine spare stranger'],
  ['a chain', { chain: '56' }, ['USDT 30'], 'mine spare stranger'],
  ['an amount', { thresholdOption: 2 }, ['ETH 0', 'ETH 0.5', 'ETH 1', 'ETH 2'], 'mine spare exchange'],
  [
    'two bounds',
    { thresholdOption: 6, customThresholdMax: 5000, customThresholdMin: 100 },
    ['ETH 1', 'ETH 2'],
    'mine spare exchange',
  ],
  [
    'a minimum amount of a single token',
    { tokens: ['ETH'], thresholdOption: 6, customThresholdMin: 2 },
    ['ETH 0', 'ETH 0.5'],
    'mine spare exchange',
  ],
  ['a time', { timeRange: { type: 8, value: { startTime: HOUR, endTime: HOUR } } }, ['ETH 1'], 'mine spare exchange'],
])(
  'a filter by %s keeps the matching transfers, and always the addresses that the graph began with',
  (_, filter, hashes, shown) => {
    const filtered = filterGraph(graph, { ...all, ...filter })
    expect(hashesOf(filtered)).toEqual(hashes)
    expect(Object.keys(filtered.vertex_dict).join(' ')).toBe(shown)
  },
)

test('transfers between two addresses are one link, and what its second address sends is incoming', () => {
  const [link] = linksOf(graph)
  expect(link).toMatchObject({ id: 'mine-exchange', outflow_usd: 4000, inflow_usd: 12_000 })
  const { transactions, totalInOut } = edgeInfo(graph, { edgeId: link!.id, token: 'ETH', groupBy: 'ONE_HOUR' })
  expect(transactions.map(({ isIn, amount, txns }) => [isIn, amount, txns.length])).toEqual([
    [true, 4, 2],
    [false, 1, 1],
  ])
  expect(totalInOut).toMatchObject({ inflowAvgPrice: 3000, outflowAvgPrice: 4000 })
})

test('dots lie on the price line, and get new ids when the grouping changes', () => {
  const stats: [number, number][] = [
    [0, 3000],
    [4 * HOUR * 1000, 5000],
  ]
  const dotsBy = (groupBy: 'ONE_HOUR' | 'ONE_DAY') =>
    accountInfo(graph, { address: 'mine', token: 'ETH', groupBy, stats }).transactions
  expect(dotsBy('ONE_HOUR').map(({ isIn, point }) => [isIn, ...point])).toEqual([
    [true, 0.25 * HOUR * 1000, 3125],
    [false, HOUR * 1000, 3500],
    [false, 2 * HOUR * 1000, 4000],
  ])
  const ids = [...dotsBy('ONE_HOUR'), ...dotsBy('ONE_DAY')].map(({ id }) => id)
  expect(new Set(ids).size).toBe(5)
})

test('the profit of sold tokens uses their selling price, and that of the remaining tokens uses the current price', () => {
  // Bought 4 for 12,000, sold 1 for 4,000. The transfer to the user's own spare address is no sale.
  const { pnl } = exchangeOverview(graph, { token: 'ETH' })
  expect(pnl).toEqual({
    realizedPnLUsd: 1000,
    realizedROI: expect.closeTo(33.33, 1),
    unrealizedPnLUsd: 6000,
    unrealizedROI: expect.closeTo(66.67, 1),
  })
  expect(exchangeOverview(graph, { token: 'USDT' }).pnl).toMatchObject({ realizedPnLUsd: 0, unrealizedPnLUsd: 0 })
})
