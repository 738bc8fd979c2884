import { expect, test } from 'vitest'
import type { RootState } from '@/data/state'
import { formatDollars, holdingsSelector, listHoldings, totalWorthSelector } from './holdings'

const units = (whole: string) => (whole ? `${whole}000000` : '0')
const token = (symbol: string, whole: string, type = 'ERC20') => ({
  address: `0x${symbol}`,
  symbol,
  decimals: 6,
  type,
  balance: whole,
  exactBalance: units(whole),
  price: 1000, // Outdated: the price when the token was first listed.
})

const ETHER = 10n ** 18n
const tokens = [token('A', '2'), token('ETH', '9', 'NATIVE')]
/** A wallet with 3 ETH at $2 and 2 A at $1.50, unless the case changes that. */
function stateOf({ chain = {}, general = {}, ui = {} }) {
  const own = { balanceAddress: '0xme', balance: '3', exactBalance: String(3n * ETHER), tokens, ...chain }
  const TavrinKeyringController = { selectedAddress: '0xme', selectedChainId: 1, selectedChainType: 1 }
  const prices = { tokens: { 1: [{ address: '0xa', price: 1.5 }] }, chainNativeTokenPrice: 2, chainNativeTokenPriceChainId: 1 }
  return {
    engine: { backgroundState: { TavrinKeyringController, ChainController: { 1: own } } },
    general: { RPCs: [{ chain_id: 1, ticker: 'ETH' }], ...prices, ...general },
    ui,
  } as unknown as RootState
}
const [a] = tokens
const withoutBalance = { ...a, exactBalance: undefined }
const readingFailed = { unreadBalances: { chainId: 1, address: '0xme' } }

test.each([
  { when: 'all balances and prices are known', tiles: ['$6.00', '$3.00'], total: { sum: 9 } },
  {
    when: 'a token has no price',
    chain: { tokens: [a, token('NEW', '7')] },
    tiles: ['$6.00', '$3.00', '--'],
    total: { sum: 9, isMissing: true },
  },
  {
    when: 'the user has none of a token without a price',
    chain: { tokens: [a, token('NEW', '')] },
    tiles: ['$6.00', '$3.00', '$0.00'],
    total: { sum: 9 },
  },
  {
    when: 'the balances belong to another account',
    chain: { balanceAddress: '0xother' },
    tiles: ['--', '--'],
    total: { isAwaited: true },
  },
  {
    when: 'the tokens are still being read',
    chain: { tokens: [withoutBalance] },
    tiles: ['$6.00', '--'],
    total: { isAwaited: true },
  },
  {
    when: 'the tokens could not be read',
    chain: { tokens: [withoutBalance] },
    ui: readingFailed,
    tiles: ['$6.00', '--'],
    total: { sum: 6, isMissing: true },
  },
  {
    when: 'no balance could be read',
    chain: { balanceAddress: '' },
    ui: readingFailed,
    tiles: ['--', '--'],
    total: { isMissing: true },
  },
  {
    when: 'the price of the coin belongs to another chain',
    general: { chainNativeTokenPriceChainId: 56 },
    tiles: ['--', '$3.00'],
    total: { isAwaited: true },
  },
])('shows the right worth when $when', ({ tiles, total, ...changes }) => {
  const state = stateOf(changes)
  expect(holdingsSelector(state).map(({ worth }) => formatDollars(worth))).toEqual(tiles)
  expect(totalWorthSelector(state)).toEqual({ isMissing: total.isAwaited ? undefined : false, ...total })
})

test('shows 12 tiles a page, sorted by worth, without tokens of which the user has none', () => {
  const coin = { symbol: 'ETH' }
  const owned = Array.from({ length: 13 }, (_, index) => ({ symbol: `T${index}`, exactBalance: '1', worth: index }))
  const all = [coin, { symbol: 'NONE', exactBalance: '0' }, { symbol: 'ETH', exactBalance: '1' }, ...owned]
  const symbolsOf = (pages: number) => listHoldings(all, pages).map(({ symbol }) => symbol)
  expect(symbolsOf(1)).toHaveLength(12)
  expect(symbolsOf(1).slice(0, 2)).toEqual(['ETH', 'T10'])
  expect(symbolsOf(2)).toHaveLength(14)
  expect(symbolsOf(2).slice(0, 2)).toEqual(['ETH', 'T12'])
})
