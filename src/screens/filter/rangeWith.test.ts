import { expect, test } from 'vitest'
import { rangeWith } from './rangeWith'

const at = (day: number, hour = 0, minute = 0, second = 0) => new Date(2026, 11, day, hour, minute, second).getTime() / 1000
const range = { from: at(5), to: at(10, 23, 59, 59) }
const last = at(20, 12)

test.each([
  { what: 'a later start', end: 'from', day: 7, becomes: { from: at(7), to: range.to } },
  { what: 'a start after the end', end: 'from', day: 15, becomes: { from: at(15), to: at(15, 23, 59, 59) } },
  { what: 'another end', end: 'to', day: 12, becomes: { from: range.from, to: at(12, 23, 59, 59) } },
  { what: 'the last day that can be chosen', end: 'to', day: 20, becomes: { from: range.from, to: last } },
] as const)('a range follows the choice of $what', ({ end, day, becomes }) => {
  expect(rangeWith(range, end, new Date(2026, 11, day, 9), last)).toEqual(becomes)
})

test('a range without an end stays without one', () => {
  expect(rangeWith({ from: at(5) }, 'from', new Date(2026, 11, 7), last)).toEqual({ from: at(7) })
})
