import { expect, test } from 'vitest'
import { closer, moved } from './place'

const screen = { width: 400, height: 800 }
const size = { width: 400, height: 200 }
const whole = { scale: 1, x: 0, y: 0 }

test.each([
  {
    rule: 'what is under the fingers stays there',
    place: closer(whole, 2, { x: 100, y: 400 }, size, screen),
    is: { scale: 2, x: 100, y: 0 },
  },
  {
    rule: 'the edge of the picture stays outside',
    place: moved({ ...whole, scale: 2 }, { x: 900, y: 50 }, size, screen),
    is: { scale: 2, x: 200, y: 0 },
  },
  {
    rule: 'it never gets smaller than the screen',
    place: closer({ scale: 2, x: 200, y: 0 }, 0.1, { x: 0, y: 0 }, size, screen),
    is: whole,
  },
])('$rule', ({ place, is }) => {
  expect(place.scale).toBe(is.scale)
  expect(place.x).toBeCloseTo(is.x)
  expect(place.y).toBeCloseTo(is.y)
})
