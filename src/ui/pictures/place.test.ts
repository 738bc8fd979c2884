import { expect, test } from 'vitest'
import { closer, moved, partIn } from './place'

const screen = { width: 400, height: 800 }
const size = { width: 400, height: 200 }
const whole = { scale: 1, x: 0, y: 0 }

test.each([
  {
    rule: 'what is under the fingers stays there',
    place: closer(whole, 2, { x: -100, y: 0 }, size, screen, 5),
    is: { scale: 2, x: 100, y: 0 },
  },
  {
    rule: 'the edge of the picture stays outside',
    place: moved({ ...whole, scale: 2 }, { x: 900, y: 50 }, size, screen),
    is: { scale: 2, x: 200, y: 0 },
  },
  {
    rule: 'it never gets smaller than the screen',
    place: closer({ scale: 2, x: 200, y: 0 }, 0.1, { x: -200, y: -400 }, size, screen, 5),
    is: whole,
  },
])('$rule', ({ place, is }) => {
  expect(place.scale).toBe(is.scale)
  expect(place.x).toBeCloseTo(is.x)
  expect(place.y).toBeCloseTo(is.y)
})

// A picture twice as wide as high, in a square frame as high as it is.
const frame = { width: 200, height: 200 }
test.each([
  { seen: 'its middle', place: whole, part: { x: 0.25, y: 0, width: 0.5, height: 1 } },
  { seen: 'its left end', place: { scale: 1, x: 100, y: 0 }, part: { x: 0, y: 0, width: 0.5, height: 1 } },
  { seen: 'its lower right corner', place: { scale: 2, x: -300, y: -100 }, part: { x: 0.75, y: 0.5, width: 0.25, height: 0.5 } },
])('the frame holds $seen', ({ place, part }) => {
  expect(partIn(place, size, frame)).toEqual(part)
})
