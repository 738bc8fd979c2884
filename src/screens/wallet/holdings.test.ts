import { expect, test } from 'vitest'
import type { RootState } from '@/data/state'
import { exactDollars, holdingsSelector, listHoldings, totalWorthSelector } from './holdings'

const units = (whole: string) => (whole ? `${whole}000000` : '0')
const token = (symbol: string, whole: string, type = 'ERC20') => ({
  address: `0x${symbol}`,
  symbol,
  decimals: 6,
  type,
  balance: whole,
  exactBalance: units(whole),
  price: 1000, // That of the day when it was first listed.
})

const ETHER = 10n ** 18n
const tokens = [token('A', '2'), token('ETH', '9', 'NATIVE')]
/** What the wallet shows of 3 ETH at $2 and 2 A at $1.50, unless the case changes that. */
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
const unread = { ...a, exactBalance: undefined }
const gaveUp = { unreadBalances: { chainId: 1, address: '0xme' } }

test.each([
  { when: 'all is known', tiles: ['$6.00', '$3.00'], total: { sum: 9 } },
  {
    when: 'a token has no price',
    chain: { tokens: [a, token('NEW', '7')] },
    tiles: ['$6.00', '$3.00', '--'],
    total: { sum: 9, isMissing: true },
  },
  {
    when: 'there is nothing of what has no price',
    chain: { tokens: [a, token('NEW', '')] },
    tiles: ['$6.00', '$3.00', '$0.00'],
    total: { sum: 9 },
  },
  {
    when: 'the balances are those of another account',
    chain: { balanceAddress: '0xother' },
    tiles: ['--', '--'],
    total: { isAwaited: true },
  },
  { when: 'the tokens are still being read', chain: { tokens: [unread] }, tiles: ['$6.00', '--'], total: { isAwaited: true } },
  {
    when: 'the tokens could not be read',
    chain: { tokens: [unread] },
    ui: gaveUp,
    tiles: ['$6.00', '--'],
    total: { sum: 6, isMissing: true },
  },
  { when: 'nothing could be read', chain: { balanceAddress: '' }, ui: gaveUp, tiles: ['--', '--'], total: { isMissing: true } },
  {
    when: 'the price of the coin is that of another chain',
    general: { chainNativeTokenPriceChainId: 56 },
    tiles: ['--', '$3.00'],
    total: { isAwaited: true },
  },
])('what the wallet is said to be worth when $when', ({ tiles, total, ...changes }) => {
  const state = stateOf(changes)
  expect(holdingsSelector(state).map(({ worth }) => exactDollars(worth))).toEqual(tiles)
  expect(totalWorthSelector(state)).toEqual({ isMissing: total.isAwaited ? undefined : false, ...total })
})

test('tiles come by the dozen, the most precious first, and without what there is nothing of', () => {
  const coin = { symbol: 'ETH' }
  const held = Array.from({ length: 13 }, (_, index) => ({ symbol: `T${index}`, exactBalance: '1', worth: index }))
  const all = [coin, { symbol: 'NONE', exactBalance: '0' }, { symbol: 'ETH', exactBalance: '1' }, ...held]
  const symbolsOf = (pages: number) => listHoldings(all, pages).map(({ symbol }) => symbol)
  expect(symbolsOf(1)).toHaveLength(12)
  expect(symbolsOf(1).slice(0, 2)).toEqual(['ETH', 'T10'])
  expect(symbolsOf(2)).toHaveLength(14)
  expect(symbolsOf(2).slice(0, 2)).toEqual(['ETH', 'T12'])
})
