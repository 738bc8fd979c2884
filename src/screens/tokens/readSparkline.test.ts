import { expect, test } from 'vitest'
import { readSparkline } from './readSparkline'

const inFrame = (content: string) => `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 164 48">${content}</svg>`

test.each([
  ['a path', inFrame('<path fill="none" d="M0,1 L2-3.5 4 1e1C1 2 3 4 5 6z" />'), 'M0,1 L2-3.5 4 1e1C1 2 3 4 5 6z'],
  ['a row of points', inFrame(`<polyline id="a" points='0,1 2,3'/>`), 'M0,1 2,3'],
  ['a path without a frame', '<svg width="164px" height="48"><path d="M0 0H9"/></svg>', 'M0 0H9'],
])('%s is drawn', (_, svg, d) => {
  expect(readSparkline(svg)).toEqual({ d, viewBox: '0 0 164 48' })
})

test.each([
  ['a page', '<html><body>Not found</body></html>'],
  ['a drawing without a line', inFrame('<text>d="M0 0"</text>')],
  ['a path that is cut off', inFrame('<path d="M0 0 L5"/>')],
  ['a path with words', inFrame('<path d="M0 0 L5 5 url(#a)"/>')],
  ['a path that begins nowhere', inFrame('<path d="L5 5"/>')],
  ['a frame without a size', '<svg viewBox="0 0 0 48"><path d="M0 0H9"/></svg>'],
])('%s is not', (_, svg) => {
  expect(readSparkline(svg)).toBeUndefined()
})
