import { expect, test } from 'vitest'
import { readSparkline } from './readSparkline'

const inFrame = (content: string, look = '') =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 164 48"${look}>${content}</svg>`
const line = (d: string, opacity = 1) => ({ d, isArea: false, opacity })
const area = (d: string, opacity = 1) => ({ d, isArea: true, opacity })

test.each([
  ['a path', inFrame('<path fill="none" d="M0,1 L2-3.5 4 1e1C1 2 3 4 5 6z" />'), [line('M0,1 L2-3.5 4 1e1C1 2 3 4 5 6z')]],
  ['a row of points', inFrame(`<polyline id="a" fill='none' points='0,1 2,3'/>`), [line('M0,1 2,3')]],
  ['a drawing without a frame', '<svg width="164px" height="48" fill="none"><path d="M0 0H9"/></svg>', [line('M0 0H9')]],
  [
    'every part, also what groups and styles say of it',
    inFrame(
      '<path d="M0 0H9V9Z" fill="url(#fade)"/><g style="fill: none; stroke: #fff"><path d="M0 0H4"/></g><path d="M1 1H2V2Z" stroke="red" opacity=".5"/>',
    ),
    [area('M0 0H9V9Z', 0.2), line('M0 0H4'), area('M1 1H2V2Z', 0.5), line('M1 1H2V2Z', 0.5)],
  ],
  ['what is sound beside a broken path', inFrame('<path d="M0 0 L5"/><path d="M0 0H4"/>', ' fill="none"'), [line('M0 0H4')]],
])('%s is drawn', (_, svg, shapes) => {
  expect(readSparkline(svg)).toEqual({ shapes, viewBox: '0 0 164 48' })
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
