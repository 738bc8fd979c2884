import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { Presses } from './presses'

beforeAll(() => void vi.useFakeTimers())
afterAll(() => void vi.useRealTimers())

const at = (pageX: number, pageY: number) => ({ nativeEvent: { pageX, pageY } })

test.each([
  { what: 'no touch', touches: [], opens: [false] },
  { what: 'a press', touches: [at(10, 10), at(12, 9)], opens: [true, false] },
  { what: 'scrolling', touches: [at(10, 10), at(10, 90)], opens: [false] },
  { what: 'a press 3 seconds ago', touches: [at(10, 10), at(10, 10)], waitMs: 3000, opens: [true] },
  { what: 'a press 6 seconds ago', touches: [at(10, 10), at(10, 10)], waitMs: 6000, opens: [false] },
])('after $what, a web page may open other apps: $opens', ({ touches: [start, end], waitMs = 0, opens }) => {
  const presses = new Presses()
  if (start) presses.begin(start)
  if (end) presses.end(end)
  vi.advanceTimersByTime(waitMs)
  expect(opens.map(() => presses.take())).toEqual(opens)
})
