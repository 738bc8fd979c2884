import { expect, test } from 'vitest'
import { cancelPrice, gweiToWei, likelyPrice, padGas, speedUpPrice } from './fees'

const GWEI = 10n ** 9n

test.each([
  { rule: 'a tenth more', paid: 50n, fast: 20n, price: 55n }, // in floating point 50 * 1.1 rounds up to 56
  { rule: 'whole gwei, rounded up', paid: 25n, fast: 20n, price: 28n },
  { rule: 'the fast price when that is higher', paid: 25n, fast: 40n, price: 40n },
  { rule: 'no price that is in wei', paid: 25n, fast: 40n * GWEI, price: 28n },
])('speeding up costs $rule', ({ paid, fast, price }) => {
  expect(speedUpPrice(paid * GWEI, fast * GWEI)).toBe(price * GWEI)
})

test.each([
  { what: 'the proposed one', proposed: 20n * GWEI, accepted: GWEI, price: 20n * GWEI },
  { what: 'that of the node when the other is in wei', proposed: 20n * GWEI * GWEI, accepted: GWEI, price: GWEI },
  { what: 'that of the node when the other is in whole coins', proposed: 20n, accepted: GWEI, price: GWEI },
  { what: 'the only one that is known', proposed: 20n, accepted: 0n, price: 20n },
])('the price of gas is $what', ({ proposed, accepted, price }) => {
  expect(likelyPrice(proposed, accepted)).toBe(price)
})

test('cancelling costs half as much again, or more if the user wants', () => {
  expect([cancelPrice(GWEI, 0n), cancelPrice(GWEI, 2n * GWEI)]).toEqual([1_500_000_000n, 2n * GWEI])
})

test.each([
  { estimate: 50_000n, gas: 75_000n },
  { estimate: 25_000_000n, gas: 27_000_000n },
  { estimate: 28_000_000n, gas: 28_000_000n },
])('an estimate of $estimate leaves room for $gas in a block of 30 million', ({ estimate, gas }) => {
  expect(padGas(estimate, 30_000_000n)).toBe(gas)
})

test('text and numbers in gwei are converted exactly', () => {
  expect(['0.1', 0.1, 25, '1.23456789012', 1e-9].map(gweiToWei)).toEqual([10n ** 8n, 10n ** 8n, 25n * GWEI, 1_234_567_890n, 1n])
})
