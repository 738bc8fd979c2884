import { currentLanguage, type Language } from './language'

/** Numbers from 10^`from` on are written in units of 10^`unit`: with 3 and 3, 12,300 is "12.3K". */
type Step = { from: number; unit: number; name: string }

const steps = (...rows: [from: number, unit: number, name: string][]): Step[] =>
  rows.map(([from, unit, name]) => ({ from, unit, name })).reverse()
const bySize = (thousand: string, million: string, billion: string, trillion: string) =>
  steps([3, 3, thousand], [6, 6, million], [9, 9, billion], [12, 12, trillion])

// The JavaScript engine on phones has no compact notation. The names are those of the Unicode locale data (CLDR), including
// their no-break spaces.
const units: Record<Language, Step[]> = {
  en: bySize('K', 'M', 'B', 'T'),
  vi: bySize('\u00a0N', '\u00a0Tr', '\u00a0T', '\u00a0NT'),
  zh: steps([4, 4, '万'], [8, 8, '亿'], [12, 12, '万亿']),
  ko: steps([3, 3, '천'], [4, 4, '만'], [8, 8, '억'], [12, 12, '조']),
  ja: steps([4, 4, '万'], [8, 8, '億'], [12, 12, '兆'], [16, 16, '京']),
  ru: bySize('\u00a0тыс.', '\u00a0млн', '\u00a0млрд', '\u00a0трлн'),
  es: steps([3, 3, '\u00a0mil'], [6, 6, '\u00a0M'], [10, 9, '\u00a0mil\u00a0M'], [12, 12, '\u00a0B']),
  pt: bySize('\u00a0mil', '\u00a0mi', '\u00a0bi', '\u00a0tri'),
}

/** How many decimals to write. If neither is set: two significant digits, or the whole number if it has more. */
export type Decimals = { least?: number; most?: number }

const formatters = new Map<string, Intl.NumberFormat>()

/**
 * Caches the formatters, since lists format a number for each row and creating a formatter takes longer than using it. Numbers
 * must be rounded before, because iPhones round half to even.
 */
export function formatterOf(language: Language, { least, most }: Decimals, isLong: boolean) {
  const key = `${language} ${least} ${most} ${isLong}`
  const cached = formatters.get(key)
  if (cached) return cached
  const minimumFractionDigits = least ?? 0
  const maximumFractionDigits = most ?? Math.max(minimumFractionDigits, 3)
  const formatter = new Intl.NumberFormat(language, { minimumFractionDigits, maximumFractionDigits, useGrouping: isLong })
  formatters.set(key, formatter)
  return formatter
}

/** The decimals that result in two significant digits: 1.23 has one, 0.0567 has three. */
function twoDigits(value: number): Decimals {
  if (value === 0) return { most: 0 }
  return { most: Math.max(0, 1 - Math.floor(Math.log10(value))) }
}

/**
 * The decimals for a number that has `count` decimals in English. Where the language has a larger unit, it needs more decimals
 * for the same precision: "15K" is "1.5万", not "1万".
 */
export function decimalsAsInEnglish(value: number, count: number): Decimals {
  const unitIn = (language: Language) => units[language].find(({ from }) => value >= 10 ** from)?.unit ?? 0
  return { least: count, most: count + Math.max(0, unitIn(currentLanguage()) - unitIn('en')) }
}

/** "1.2K", "3.4M", "1,2 Tr": a number of zero or more, shortened as the current language does. */
export function compact(value: number, decimals: Decimals = {}): string {
  const language = currentLanguage()
  const step = units[language].find(({ from }) => value >= 10 ** from)
  const scaled = step ? shift(value, -step.unit) : value
  const isBare = decimals.least === undefined && decimals.most === undefined
  const written = isBare ? twoDigits(scaled) : decimals
  // A number that rounds up to the next unit is written in that unit: 999,999 is "1M", not "1000K".
  const next = units[language].findLast(({ from }) => value < 10 ** from)
  const rounded = round(scaled, written.most ?? Math.max(written.least ?? 0, 3))
  if (next && shift(rounded, step?.unit ?? 0) >= 10 ** next.from) return compact(10 ** next.from, decimals)
  return formatterOf(language, written, rounded >= 10_000).format(rounded) + (step?.name ?? '')
}

/** Moves the decimal point within the decimal text of the number, since a division would add a rounding error. */
function shift(value: number, places: number) {
  const [digits, exponent = 0] = String(value).split('e')
  return Number(`${digits}e${Number(exponent) + places}`)
}

/** Rounds half away from zero, based on the decimal text of the number. */
export const round = (value: number, places: number) =>
  Math.sign(value) * shift(Math.round(shift(Math.abs(value), places)), -places)
