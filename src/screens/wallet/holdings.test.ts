import { expect, test } from 'vitest'
import type { RootState } from '@/data/state'
import { dollars, holdingsSelector, listHoldings, totalWorthSelector } from './holdings'

const units = (whole: string) => `${whole}000000`
const token = (symbol: string, whole: string, type = 'ERC20') => ({
  address: `0x${symbol}`,
  symbol,
  decimals: 6,
  type,
  balance: whole,
  exactBalance: units(whole),
  price: 1000, // That of the day when it was first listed.
})

test('what the wallet holds is worth its exact balance at the price of today', () => {
  const tokens = [token('A', '2'), token('ETH', '9', 'NATIVE'), token('NEW', '7')]
  const chain = { balanceAddress: '0xme', balance: '1,234.5', exactBalance: `12345${'0'.repeat(17)}`, tokens }
  const TavrinKeyringController = { selectedAddress: '0xme', selectedChainId: 1, selectedChainType: 1 }
  const state = {
    engine: { backgroundState: { TavrinKeyringController, ChainController: { 1: chain } } },
    general: {
      RPCs: [{ chain_id: 1, ticker: 'ETH' }],
      tokens: { 1: [{ address: '0xa', price: 1.5 }] },
      chainNativeTokenPrice: 2,
      chainNativeTokenPriceChainId: 1,
    },
  } as unknown as RootState
  const [coin, a, unpriced, ...more] = holdingsSelector(state)
  expect(more).toEqual([])
  expect([coin, a, unpriced].map((each) => dollars(each?.worth))).toEqual(['$2469.00', '$3.00', '$0.00'])
  expect(totalWorthSelector(state)).toBe(2472)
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
