import { compact, type Decimals, decimalsAsInEnglish, formatterOf, round } from './compact'
import { currentLanguage } from './language'

/** A number as the back end sends it, such as a price or a volume. For amounts in the wallet, see lib/amounts.ts. */
type Shown = number | string | null | undefined

const MISSING = '--'
const isMissing = (value: Shown): value is null | undefined | '' =>
  value === undefined || value === null || value === '' || !Number.isFinite(Number(value))
const signOf = (value: number) => (value < 0 ? '-' : '')

type Signs = {
  group: string
  point: string
  /** Numbers with at least this many digits get separators for thousands. In Spanish this can be 5: "1234", but "12.345". */
  groupsFrom: number
}
const signs = new Map<string, Signs>()
/** The separators for thousands and decimals in the current language. */
export function localSigns() {
  const language = currentLanguage()
  const cached = signs.get(language)
  if (cached) return cached
  const formatter = formatterOf(language, { most: 1 }, true)
  const example = formatter.format(12_345.5)
  const separators = { group: example.charAt(2), point: example.charAt(6), groupsFrom: formatter.format(1234).length > 4 ? 4 : 5 }
  signs.set(language, separators)
  return separators
}
/** "0.05" with the decimal sign of the current language. */
const localPoint = (text: string) => text.replace('.', localSigns().point)

/** The exponent after rounding to two digits: 5 for 1.2e-5, and also for 0.999e-5. */
const exponentOf = (magnitude: number) => -Number(magnitude.toExponential(1).split('e')[1])

/**
 * 0.0000123 as "0.0₄123": the number of zeros after the point, then `count` digits, or one more if the number had to be rounded.
 */
function subscriptZeros(magnitude: number, count: number, mostWhenRounded = count + 1) {
  const [mantissa = '', exponent] = magnitude.toExponential().split('e')
  let digits = mantissa.replace('.', '')
  let zeros = -Number(exponent) - 1
  if (digits.length > count) {
    const rounded = String(Math.round(Number(`${digits.slice(0, mostWhenRounded)}.${digits.slice(mostWhenRounded)}`)))
    if (rounded.length > Math.min(mostWhenRounded, digits.length)) zeros-- // 0.00000999996 rounds up to 0.00001.
    digits = rounded.slice(0, mostWhenRounded).replace(/0+$/, '')
  }
  const subscript = String(zeros).replace(/\d/g, (digit) => String.fromCharCode(0x2080 + Number(digit)))
  return localPoint(`0.0${subscript}${digits.padEnd(count, '0')}`)
}

type DisplayOptions = { keepDefaultDigits?: boolean; maximumFractionDigits?: number; smallExponent?: number }

/** Prices and amounts: "1.235K", "0.500", "0.05000", "0.0₄123". */
export function formatDisplayNum(
  value: Shown,
  { keepDefaultDigits = false, maximumFractionDigits = 3, smallExponent = 4 }: DisplayOptions = {},
) {
  if (isMissing(value)) return MISSING
  const number = Number(value)
  const magnitude = Math.abs(number)
  const sign = signOf(number)
  if (magnitude > 1e12) return sign + compact(magnitude, { most: maximumFractionDigits })
  if (magnitude === 0 || magnitude >= 0.099) {
    const rounded = round(magnitude, 3)
    const decimals: Decimals = { least: Number.isInteger(rounded) ? 0 : maximumFractionDigits }
    return sign + compact(rounded, keepDefaultDigits ? {} : decimals)
  }
  if (magnitude >= 10 ** -smallExponent)
    return sign + localPoint(magnitude.toFixed(exponentOf(magnitude) + maximumFractionDigits))
  return sign + subscriptZeros(magnitude, maximumFractionDigits)
}

/**
 * Volumes and counts, in two significant digits: "1.2K". Without `isShort`, they have up to three decimals: "1.234K". Numbers
 * below 0.001 always have more digits: "0.000500", "0.0₅1234".
 */
export function numberWithCommas(value: Shown, isShort = true) {
  if (isMissing(value)) return MISSING
  const number = Number(value)
  const magnitude = Math.abs(number)
  const sign = signOf(number)
  if (magnitude === 0 || magnitude >= 0.00099) {
    const rounded = round(magnitude, 3)
    const decimals: Decimals = { least: Number.isInteger(rounded) ? 0 : 2 }
    return sign + compact(rounded, isShort || magnitude > 1e12 ? {} : decimals)
  }
  if (magnitude >= 0.00001) return sign + localPoint(magnitude.toFixed(exponentOf(magnitude) + 2))
  return sign + subscriptZeros(magnitude, 4, 4)
}

/** Writes numbers below a thousand in full, such as "999.500", and larger ones as `shorten` does. */
function formatLarge(value: Shown, shorten: (magnitude: number) => string) {
  const number = Number(value)
  if (!number) return '0'
  const magnitude = Math.abs(number)
  return signOf(number) + (magnitude < 1000 ? formatDisplayNum(magnitude) : shorten(magnitude))
}

/** Profits, losses and limits: "2K", or "1.5K" with `fractionDigits` 1. */
export const formatNumberK = (value: Shown, fractionDigits = 0) =>
  formatLarge(value, (magnitude) => compact(magnitude, decimalsAsInEnglish(magnitude, fractionDigits)))

/** An amount that moved in a graph, in three significant digits as the graph itself shows it: "1.34M", "597K". */
export const formatMoved = (value: Shown) =>
  formatLarge(value, (magnitude) => compact(Number(magnitude.toPrecision(3)), { most: 2 }))

/** The shortest form: "1.2K", "123". */
export const formatNumberCompactShort = (value: number) => signOf(value) + compact(Math.abs(value))

/** A flow of money: "+$1.235K", "-$0.05000", "$0". */
export function formatMoneyNumber(value: Shown) {
  if (isMissing(value)) return MISSING
  const number = Number(value)
  return `${number > 0 ? '+' : signOf(number)}$${formatDisplayNum(Math.abs(number))}`
}

const dollarDecimals: [below: number, decimals: number][] = [
  [1e-12, 18],
  [1e-9, 15],
  [1e-6, 12],
  [0.05, 8],
  [1, 6],
  [100_000, 2],
]
/** What an amount is worth in US dollars: "$1,535.85", "$0.00000123", "$250,000". */
export function formatUsd(value: number) {
  const most = value ? (dollarDecimals.find(([below]) => Math.abs(value) < below)?.[1] ?? 0) : 2
  return `$${formatterOf(currentLanguage(), { least: Math.min(most, 2), most }, true).format(round(value, most))}`
}

/** "2.48%", always with this many decimals. */
export const formatPercent = (percent: number, decimals = 2) =>
  `${formatterOf(currentLanguage(), { least: decimals, most: decimals }, true).format(round(percent, decimals))}%`

/** By how many percent a price has changed: "+2.48%", "-1.16%". */
export const formatChange = (percent: number) => (percent < 0 ? '' : '+') + formatPercent(percent)

/**
 * All digits of a number, with separators: "1,234,567.891". `withCents` adds cents to whole numbers up to 1000. The number may
 * also be text in English format, such as "< 0.00001" or "1,234.5", and gets the separators of the current language.
 */
export function formatNumberWithCommas(value: number | string, withCents = false) {
  const { group, point, groupsFrom } = localSigns()
  const [whole = '', ...fraction] = String(value).replaceAll(',', '').split('.')
  if (withCents && !fraction.length && Number(value) <= 1000) fraction.push('00')
  const isGrouped = whole.replace(/\D/g, '').length >= groupsFrom
  return [isGrouped ? whole.replace(/\B(?=(\d{3})+(?!\d))/g, group) : whole, ...fraction].join(point)
}
