import humanizeDuration, { type Unit } from 'humanize-duration'
import { currentLanguage, type Language } from './language'
import { strings } from './strings'

// The back end sends times as Unix seconds. The app shows them in the device's time zone.

const DAY_SECONDS = 86_400
const nowSeconds = () => Date.now() / 1000

const formatters = new Map<string, Intl.DateTimeFormat>()
/** The parts of a date that `options` name, in the order and form of the current language. */
function inWordsOf(date: Date, options: Intl.DateTimeFormatOptions) {
  const language = currentLanguage()
  const key = `${language} ${JSON.stringify(options)}`
  const formatter = formatters.get(key) ?? new Intl.DateTimeFormat(language, options)
  formatters.set(key, formatter)
  return formatter.format(date)
}

const two = (value: number) => String(value).padStart(2, '0')

const tokens: Record<string, (date: Date) => string> = {
  d: (date) => String(date.getDate()),
  dd: (date) => two(date.getDate()),
  MMM: (date) => inWordsOf(date, { month: 'short' }),
  MMMM: (date) => inWordsOf(date, { month: 'long' }),
  y: (date) => String(date.getFullYear()),
  yyyy: (date) => String(date.getFullYear()).padStart(4, '0'),
  HH: (date) => two(date.getHours()),
  mm: (date) => two(date.getMinutes()),
  ss: (date) => two(date.getSeconds()),
  ccc: (date) => inWordsOf(date, { weekday: 'short' }),
  T: (date) => `${two(date.getHours())}:${two(date.getMinutes())}`,
}
const inTokens = (date: Date, pattern: string) => pattern.replace(/([A-Za-z])\1*/g, (token) => tokens[token]?.(date) ?? token)

/** Shown in place of a missing or invalid time. */
const NO_TIME = '--'
/** The last second that a JavaScript `Date` can hold. A larger number is in another unit, or is no time at all. */
const LAST_SECOND = 8.64e12
const isTime = (seconds: number) => Math.abs(seconds) <= LAST_SECOND

/** Patterns are written in English order, and other languages use their own: "Nov 14, 2023" is "2023年11月14日" in Chinese. */
function inPattern(seconds: number, pattern: string) {
  if (!isTime(seconds)) return NO_TIME
  const date = new Date(seconds * 1000)
  const [day] = /[dMy]+(?:,? [dMy]+)*/.exec(pattern) ?? []
  if (!day || currentLanguage() === 'en') return inTokens(date, pattern)
  const written = inWordsOf(date, {
    day: day.includes('d') ? 'numeric' : undefined,
    month: day.includes('MMMM') ? 'long' : 'short',
    year: day.includes('y') ? 'numeric' : undefined,
  })
  return pattern
    .split(day)
    .map((rest) => inTokens(date, rest))
    .join(written)
}

/** "Nov 14, 2023 22:13"; "_" if the value is no number. */
export const formatDateTime = (seconds: unknown, pattern = 'MMM d, y T') =>
  typeof seconds === 'number' && Number.isFinite(seconds) ? inPattern(seconds, pattern) : '_'

/** The time in any pattern; "--" if there is none. */
export const formatCustomDate = (seconds: number | null | undefined, pattern: string) =>
  seconds ? inPattern(seconds, pattern) : NO_TIME

/** "14 Nov, 2023 - 22:13". */
export const formatDateTimeRange = (seconds?: number | null) => formatCustomDate(seconds, 'dd MMM, yyyy - HH:mm')

/** "Minutes", abbreviated. In the languages that are missing here, the whole word is short enough. */
const shortMinutes: Partial<Record<Language, string>> = { en: 'min', es: 'min', pt: 'min', ru: 'мин' }

/** A duration in its largest unit, rounded down: 119 minutes are "1 hour". */
function inWords(seconds: number, units: Unit[], isShort = false) {
  const minutes = isShort && shortMinutes[currentLanguage()]
  if (minutes && seconds < 3600) return `${Math.floor(seconds / 60)} ${minutes}`
  const language: Language | 'zh_CN' = currentLanguage() === 'zh' ? 'zh_CN' : currentLanguage()
  return humanizeDuration(seconds * 1000, { language, units, largest: 1, round: false, maxDecimalPoints: 0 })
}

/** "5 minutes", rounded to the nearest minute, but at least one. */
export const formatMinutes = (seconds: number) => inWords(Math.max(1, Math.round(seconds / 60)) * 60, ['m'])

const isJustNow = (distance: number, justNow: boolean) => justNow && distance <= 60

/** "Just now", "5 minutes ago", and from two days on the date. */
export function formatSignalTime(seconds: number, justNow = true, pattern = 'MMMM d, HH:mm') {
  const distance = Math.abs(nowSeconds() - seconds)
  if (isJustNow(distance, justNow)) return strings('general.just_now')
  if (distance < 2 * DAY_SECONDS) return strings('timeline.time_ago', { time: inWords(distance, ['h', 'm']) })
  return inPattern(seconds, pattern)
}

/**
 * Like `formatSignalTime`, but shorter, for a time beside names: "Just now", "5 min", "2 hours", and from two days on the date.
 */
export function formatShortTime(seconds: number, pattern: string) {
  const distance = Math.abs(nowSeconds() - seconds)
  if (isJustNow(distance, true)) return strings('general.just_now')
  return distance < 2 * DAY_SECONDS ? inWords(distance, ['h', 'm'], true) : inPattern(seconds, pattern)
}

/** How long it has been, without "ago": "1 hour", "1 year". */
export function formatTimeSince(seconds: number, justNow = true) {
  if (!isTime(seconds)) return NO_TIME
  const distance = Math.abs(nowSeconds() - seconds)
  return isJustNow(distance, justNow) ? strings('general.just_now') : inWords(distance, ['y', 'mo', 'd', 'h', 'm'])
}

/** The time this many days ago, as the start of a time range; 0 for no range. */
export const getDateTimeFrom = (days?: number) => (days ? Math.floor(nowSeconds()) - days * DAY_SECONDS : 0)
