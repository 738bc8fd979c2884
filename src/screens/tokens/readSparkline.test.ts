import { expect, test } from 'vitest'
import { readSparkline } from './readSparkline'

const inSvg = (content: string, look = '') =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 164 48"${look}>${content}</svg>`
const line = (d: string, opacity = 1) => ({ d, isArea: false, opacity })
const area = (d: string, opacity = 1) => ({ d, isArea: true, opacity })

test.each([
  ['a path', inSvg('<path fill="none" d="M0,1 L2-3.5 4 1e1C1 2 3 4 5 6z" />'), [line('M0,1 L2-3.5 4 1e1C1 2 3 4 5 6z')]],
  ['a polyline', inSvg(`<polyline id="a" fill='none' points='0,1 2,3'/>`), [line('M0,1 2,3')]],
  ['an SVG without a viewBox', '<svg width="164px" height="48" fill="none"><path d="M0 0H9"/></svg>', [line('M0 0H9')]],
  [
    'every shape, with the attributes and styles of its groups',
    inSvg(
      '<path d="M0 0H9V9Z" fill="url(#fade)"/><g style="fill: none; stroke: #fff"><path d="M0 0H4"/></g><path d="M1 1H2V2Z" stroke="red" opacity=".5"/>',
    ),
    [area('M0 0H9V9Z', 0.2), line('M0 0H4'), area('M1 1H2V2Z', 0.5), line('M1 1H2V2Z', 0.5)],
  ],
  ['the valid path beside an invalid one', inSvg('<path d="M0 0 L5"/><path d="M0 0H4"/>', ' fill="none"'), [line('M0 0H4')]],
])('reads %s', (_, svg, shapes) => {
  expect(readSparkline(svg)).toEqual({ shapes, viewBox: '0 0 164 48' })
})

test.each([
  ['an HTML page', '<html><body>Not found</body></html>'],
  ['an SVG without a line', inSvg('<text>d="M0 0"</text>')],
  ['a path that is cut off', inSvg('<path d="M0 0 L5"/>')],
  ['a path with words', inSvg('<path d="M0 0 L5 5 url(#a)"/>')],
  ['a path without a start point', inSvg('<path d="L5 5"/>')],
  ['a viewBox without a width', '<svg viewBox="0 0 0 48"><path d="M0 0H9"/></svg>'],
])('rejects %s', (_, svg) => {
  expect(readSparkline(svg)).toBeUndefined()
})
