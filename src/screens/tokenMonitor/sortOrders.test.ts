import { expect, test } from 'vitest'
import type { MonitorToken } from '@/data/tokens/records'
import { sortOrders } from './sortOrders'

const tokens = [
  { symbol: 'eth', smart_money_flow_usd: -3, fresh_money_flow_usd: -3 },
  { symbol: 'ETH' },
  { symbol: '1INCH', smart_money_flow_usd: 5, fresh_money_flow_usd: 5 },
] as MonitorToken[]

test.each([
  ['default', 'eth ETH 1INCH'],
  ['smart_money_flow', '1INCH ETH eth'],
  ['fresh_money_flow', 'ETH 1INCH eth'],
  ['token_name_asc', '1INCH ETH eth'],
  ['token_name_desc', 'eth ETH 1INCH'],
])('sorts by %s: %s', (name, symbols) => {
  const { sort } = sortOrders.find(({ labelKey }) => labelKey === `token_monitor.${name}`)!
  expect(sort(tokens).map(({ symbol }) => symbol)).toEqual(symbols.split(' '))
})
