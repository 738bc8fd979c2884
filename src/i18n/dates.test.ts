import { afterAll, beforeEach, expect, test, vi } from 'vitest'
import {
  formatCustomDate,
  formatDateTime,
  formatDateTimeRange,
  formatShortTime,
  formatSignalTime,
  formatTimeSince,
  getDateTimeFrom,
} from './dates'
import { setLocal } from './language'

const moment = Date.UTC(2023, 10, 14, 22, 13, 20) / 1000
const HOUR = 3600

beforeEach(() => {
  process.env.TZ = 'UTC'
  vi.useFakeTimers({ now: moment * 1000 })
  setLocal('en')
})
afterAll(() => void vi.useRealTimers())

test.each([
  ['a time with the default pattern', () => formatDateTime(moment), 'Nov 14, 2023 22:13'],
  ['text in place of a time', () => formatDateTime(String(moment)), '_'],
  [
    'a time with its weekday and seconds',
    () => formatDateTime(moment, 'ccc, MMMM d, yyyy HH:mm:ss'),
    'Tue, November 14, 2023 22:13:20',
  ],
  ['a missing time', () => formatCustomDate(0, 'y'), '--'],
  ['a time in nanoseconds', () => formatDateTime(moment * 1e9), '--'],
  ['how long ago a time in nanoseconds was', () => formatSignalTime(moment * 1e9) + formatTimeSince(moment * 1e9), '----'],
  ['the start of a range', () => formatDateTimeRange(moment), '14 Nov, 2023 - 22:13'],
  ['60 seconds ago', () => formatSignalTime(moment - 60), 'Just now'],
  ['a time in 30 seconds', () => formatSignalTime(moment + 30), 'Just now'],
  ['61 seconds ago', () => formatSignalTime(moment - 61), '1 minute ago'],
  ['47 hours 59 minutes ago', () => formatSignalTime(moment - 48 * HOUR + 60), '47 hours ago'],
  ['48 hours ago', () => formatSignalTime(moment - 48 * HOUR), 'November 12, 22:13'],
  ['59 minutes ago, in the short form', () => formatShortTime(moment - HOUR + 60, 'dd MMM, yyyy'), '59 min'],
  ['an hour ago, in the short form', () => formatShortTime(moment - HOUR, 'dd MMM, yyyy'), '1 hour'],
  ['the time since 90 minutes ago', () => formatTimeSince(moment - 1.5 * HOUR), '1 hour'],
  ['the time since 400 days ago', () => formatTimeSince(moment - 400 * 24 * HOUR), '1 year'],
])('formatting %s', (_, format, text) => {
  expect(format()).toBe(text)
})

test.each([
  ['zh', '2023年11月14日 22:13', '11月14日, 22:13'],
  ['ko', '2023년 11월 14일 22:13', '11월 14일, 22:13'],
  ['ru', /^14 нояб\. 2023 г\. 22:13$/, '14 ноября, 22:13'],
  ['es', '14 nov 2023 22:13', '14 de noviembre, 22:13'],
] as const)('dates follow the order of the language: %s', (language, full, withoutYear) => {
  setLocal(language)
  expect(formatDateTime(moment)).toMatch(full)
  expect(formatCustomDate(moment, 'MMMM d, HH:mm')).toBe(withoutYear)
})

test('durations follow the language', () => {
  setLocal('zh')
  expect(formatTimeSince(moment - 5 * 60)).toMatch(/^5 ?分钟$/)
})

test('a range of an hour starts an hour ago', () => {
  expect(getDateTimeFrom(1 / 24)).toBe(Math.floor(moment) - HOUR)
  expect(getDateTimeFrom(0)).toBe(0)
})
