import { expect, test } from 'vitest'
import { readShownAmount, renderFee, renderFromTokenMinimalUnit, renderFromWei, renderSpendable, renderToGwei } from './amounts'

test.each([
  { units: 1234567, decimals: 6, text: '1.23457' },
  { units: '5', decimals: 6, text: '< 0.00001' },
  { units: 0, decimals: 6, text: '0' },
  { units: -1234567, decimals: 6, text: '-1.23457' },
  { units: 999999n, decimals: 6, text: '1' },
  { units: 123456789012345678901234567890n, decimals: 18, text: '123456789012.34568' },
])('$units with $decimals decimals shows "$text"', ({ units, decimals, text }) => {
  expect(renderFromTokenMinimalUnit(units, decimals)).toBe(text)
})

test.each([
  { units: 999999n, shown: '0.99999' },
  { units: '1000000', shown: '1' },
  { units: 5, shown: '< 0.00001' },
  { units: 0, shown: '0' },
])('a spendable balance of $units units with 6 decimals shows as $shown', ({ units, shown }) => {
  expect(renderSpendable(units, 6)).toBe(shown)
})

test('wei show as coins, in groups of three', () => {
  expect(renderFromWei(1234567891000000000000n)).toBe('1,234.56789')
  expect(renderFromWei('0x1')).toBe('< 0.00001')
  expect(renderFromWei(undefined)).toBe('0')
})

test.each([
  { wei: 25_499_999_999n, gwei: '25' },
  { wei: '0x5efeb1f00', gwei: '26' }, // 25.5 gwei.
  { wei: 52_000_000n, gwei: '0.052' },
  { wei: 0, gwei: '0' },
])('a gas price of $wei wei shows as $gwei gwei', ({ wei, gwei }) => {
  expect(renderToGwei(wei)).toBe(gwei)
})

test.each([
  { coins: '0.000315', shown: '0.00032' },
  // Users compare fees while they change the gas price, so low ones keep two digits.
  { coins: '0.00000735', shown: '0.0000074' },
  { coins: '0', shown: '0' },
])('a fee of $coins coins shows as $shown', ({ coins, shown }) => {
  expect(renderFee(coins)).toBe(shown)
})

test.each([
  { shown: '1,234.5', amount: '1234.5' },
  { shown: '< 0.00001', amount: '0.00001' },
  { shown: 'ETH', amount: undefined },
])('"$shown" on the screen is $amount', ({ shown, amount }) => {
  expect(readShownAmount(shown)).toBe(amount)
})
