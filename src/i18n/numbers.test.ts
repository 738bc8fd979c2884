import { beforeEach, expect, test } from 'vitest'
import { compact } from './compact'
import { setLocal, SUPPORTED_LANGUAGES } from './language'
import {
  formatChange,
  formatDisplayNum,
  formatMoneyNumber,
  formatMoved,
  formatNumberCompactShort,
  formatNumberK,
  formatNumberWithCommas,
  formatUsd,
  numberWithCommas,
} from './numbers'

beforeEach(() => setLocal('en'))

// iPhones round half to even, so the tests do too.
const { NumberFormat } = Intl
Intl.NumberFormat = class extends NumberFormat {
  constructor(language: string, options: Intl.NumberFormatOptions) {
    super(language, { ...options, roundingMode: 'halfEven' })
  }
} as typeof NumberFormat

// Node has compact notation, so it is the reference.
test.each(SUPPORTED_LANGUAGES)('numbers are shortened as usual in the language: %s', (language) => {
  setLocal(language)
  const numbers = Array.from({ length: 16 }, (_, power) => [1, 1.2345, 9.99951, 5.5].map((digits) => digits * 10 ** power)).flat()
  for (const number of numbers) {
    const reference = new NumberFormat(language, { notation: 'compact' })
    expect(compact(number), `${number}`).toBe(reference.format(number))
    const precise = new NumberFormat(language, { notation: 'compact', minimumFractionDigits: 3 })
    expect(compact(number, { least: 3 }), `${number}, three decimals`).toBe(precise.format(number))
  }
})

test.each([
  [1234.5, '1.235K'],
  [1500, '1.5K'],
  [999, '999'],
  [0.5, '0.500'],
  [0, '0'],
  [2.5e12, '2.5T'],
  [-0.05, '-0.05000'],
  [0.00999, '0.00999'],
  [0.00005, '0.0₄500'],
  [0.0000123456, '0.0₄1235'],
  [1.5e-7, '0.0₆150'],
  [0.00000999996, '0.0₄100'],
  [-0.0000123, '-0.0₄123'],
  ['12.5', '12.500'],
  [undefined, '--'],
  [1 / 0, '--'],
])('the amount %s shows "%s"', (value, text) => {
  expect(formatDisplayNum(value)).toBe(text)
})

test.each([
  ['numberWithCommas', numberWithCommas(1234.5), '1.2K'],
  ['numberWithCommas', numberWithCommas(0.0005), '0.000500'],
  ['numberWithCommas', numberWithCommas(-0.000001234), '-0.0₅1234'],
  ['numberWithCommas', numberWithCommas(0.00000123456), '0.0₅1235'],
  ['formatNumberK', formatNumberK(undefined), '0'],
  ['formatNumberK', formatNumberK(999.5), '999.500'],
  ['formatNumberK', formatNumberK(-999.5), '-999.500'],
  ['formatNumberK', formatNumberK(1500, 1), '1.5K'],
  ['formatNumberK', formatNumberK(-2500), '-3K'],
  ['formatMoved', formatMoved(-1_344_000), '-1.34M'],
  ['formatMoved', formatMoved(596_900), '597K'],
  ['formatNumberK', formatNumberK(1.5e21), '1,500,000,000T'],
  ['formatNumberK', formatNumberK(-5e-7), '-0.0₆500'],
  ['formatNumberCompactShort', formatNumberCompactShort(-123456), '-123K'],
  ['formatChange', formatChange(0), '+0.00%'],
  ['formatChange', formatChange(-1234.565), '-1,234.57%'],
  ['formatMoneyNumber', formatMoneyNumber(1234.5), '+$1.235K'],
  ['formatMoneyNumber', formatMoneyNumber(-0.05), '-$0.05000'],
  ['formatMoneyNumber', formatMoneyNumber(0), '$0'],
  ['formatUsd', formatUsd(1535.845), '$1,535.85'],
  ['formatUsd', formatUsd(250_000.4), '$250,000'],
  ['formatUsd', formatUsd(0.0000012345), '$0.00000123'],
  ['formatUsd', formatUsd(0), '$0.00'],
  ['formatNumberWithCommas', formatNumberWithCommas('1234567.8912'), '1,234,567.8912'],
  ['formatNumberWithCommas', formatNumberWithCommas(1000, true), '1,000.00'],
  ['formatNumberWithCommas', formatNumberWithCommas(99.5, true), '99.5'],
])('%s returns "%s"', (_, text, expected) => {
  expect(text).toBe(expected)
})

test.each([
  ['en', '15K', '14.78K', '1.34B', '1.34B'],
  ['ja', '1.5万', '1.478万', '13.44億', '13.4億'],
  ['ko', '1.5만', '1.478만', '13.44억', '13.4억'],
  ['es', '15\u00a0mil', '14,78\u00a0mil', '1344,00\u00a0M', '1340\u00a0M'],
] as const)('no language is less precise than English: %s', (language, ...texts) => {
  setLocal(language)
  const numbers = [formatNumberK(14_780), formatNumberK(14_780, 2), formatNumberK(1_344_000_000, 2), formatMoved(1_344_000_000)]
  expect(numbers).toEqual(texts)
})

test.each([
  ['vi', '0,05000', '0,0₄123', '$1.579,98', '1.234,5', '-2,50%'],
  ['ru', '0,05000', '0,0₄123', '$1\u00a0579,98', '1\u00a0234,5', '-2,50%'],
  ['es', '0,05000', '0,0₄123', '$1.579,98', '1.234,5', '-2,50%'],
  ['pt', '0,05000', '0,0₄123', '$1.579,98', '1.234,5', '-2,50%'],
  ['ko', '0.05000', '0.0₄123', '$1,579.98', '1,234.5', '-2.50%'],
] as const)('all numbers have the separators of the language: %s', (language, ...texts) => {
  setLocal(language)
  const numbers = [formatDisplayNum(0.05), formatDisplayNum(0.0000123), formatUsd(1579.98), formatNumberWithCommas('1,234.5')]
  expect([...numbers, formatChange(-2.5)]).toEqual(texts)
})
