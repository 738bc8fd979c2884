import { expect, test } from 'vitest'
import type { RouteParams } from '@/config/routes'
import type { GraphDetail } from '@/data/graph/records'
import { filterOf, linkTo, readLinkParams, viewOf, wholeOf } from './view'

const DAY = 86_400
const now = 100 * DAY
const graph = {
  token_list: ['ETH', 'USDT'],
  chain_urls: { 1: {}, 56: {} },
  update_time: 90 * DAY,
  edge_list: [{ tokens: { ETH: { txns: [{ txn_ts: 0 }, { txn_ts: 80 * DAY }, { txn_ts: 70 * DAY }] } } }],
} as unknown as GraphDetail
const whole = wholeOf(graph)

test('without a filter the view shows the whole graph', () => {
  expect(whole).toMatchObject({ tokens: ['ETH', 'USDT'], chain: '', from: 70 * DAY, to: 90 * DAY })
  expect(wholeOf({ ...graph, chain_urls: { 1: { txn_explorer_url: '' } }, edge_list: [] })).toMatchObject({
    chain: '1',
    from: 90 * DAY,
  })
})

test.each<[string, RouteParams['VISUALIZER'], filter: object, shared: string]>([
  ['no filter', {}, { thresholdOption: 1, timeRange: { type: 1, value: { startTime: 0, endTime: 90 * DAY } } }, ''],
  [
    'some tokens and a range of days',
    { tokens: 'ETH', timeRange: '5' },
    { tokens: ['ETH'], timeRange: { type: 5, value: { startTime: 86 * DAY, endTime: 90 * DAY } } },
    '&tokens=ETH&timeRange=5',
  ],
  [
    'custom bounds',
    { timeRange: 8, startTime: '100', endTime: '200', thresholdOption: '6', max: '2000', min: '500' },
    { customThresholdMin: 500, customThresholdMax: 2000, timeRange: { type: 8, value: { startTime: 100, endTime: 200 } } },
    '&timeRange=8&startTime=100&endTime=200&thresholdOption=6&max=2000&min=500',
  ],
  ['a chain', { chain: '56' }, { chain: '56' }, '&chain=56'],
  [
    'a token and a chain that the graph no longer has',
    { tokens: 'DOGE', chain: '137' },
    { tokens: ['ETH', 'USDT'], chain: '' },
    '',
  ],
  // Codes that are in no table, and texts that are no numbers.
  ['unknown codes', { timeRange: '2', startTime: '5', thresholdOption: 'x', min: '3' }, { customThresholdMin: 0 }, ''],
  [
    'a bound that is no number',
    { thresholdOption: '6', max: 'x' },
    { customThresholdMax: 100_000 },
    '&thresholdOption=6&max=100000&min=0',
  ],
])('a link with %s opens its view, which can be shared again', (_, params, filter, shared) => {
  const view = viewOf(graph, whole, readLinkParams(params))
  expect(filterOf(view, graph.update_time, now)).toMatchObject(filter)
  expect(linkTo(42, 'en', view, whole)).toMatch(new RegExp(`/en/visualizer\\?id=42${shared}$`))
})
