import { expect, test } from 'vitest'
import { zoomedBy, movedBy, visiblePart } from './zoom'

const screen = { width: 400, height: 800 }
const size = { width: 400, height: 200 }
const whole = { scale: 1, x: 0, y: 0 }

test.each([
  {
    rule: 'zooming keeps the point under the fingers in place',
    transform: zoomedBy(whole, 2, { x: -100, y: 0 }, size, screen, 5),
    is: { scale: 2, x: 100, y: 0 },
  },
  {
    rule: 'a moved picture still fills the width of the screen',
    transform: movedBy({ ...whole, scale: 2 }, { x: 900, y: 50 }, size, screen),
    is: { scale: 2, x: 200, y: 0 },
  },
  {
    rule: 'a picture never gets smaller than the screen',
    transform: zoomedBy({ scale: 2, x: 200, y: 0 }, 0.1, { x: -200, y: -400 }, size, screen, 5),
    is: whole,
  },
])('$rule', ({ transform, is }) => {
  expect(transform.scale).toBe(is.scale)
  expect(transform.x).toBeCloseTo(is.x)
  expect(transform.y).toBeCloseTo(is.y)
})

// A picture twice as wide as it is high, in a square frame of the same height.
const frame = { width: 200, height: 200 }
test.each([
  { seen: 'its middle', transform: whole, part: { x: 0.25, y: 0, width: 0.5, height: 1 } },
  { seen: 'its left end', transform: { scale: 1, x: 100, y: 0 }, part: { x: 0, y: 0, width: 0.5, height: 1 } },
  {
    seen: 'its lower right corner',
    transform: { scale: 2, x: -300, y: -100 },
    part: { x: 0.75, y: 0.5, width: 0.25, height: 0.5 },
  },
])('the frame holds $seen', ({ transform, part }) => {
  expect(visiblePart(transform, size, frame)).toEqual(part)
})
