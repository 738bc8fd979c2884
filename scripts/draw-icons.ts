// Draws the icons that phones ask for out of assets/mark.svg: `npx node scripts/draw-icons.ts`
import { readFileSync, writeFileSync } from 'node:fs'
import { Resvg } from '@resvg/resvg-js'

const face = readFileSync('assets/mark.svg', 'utf8').match(/<path.*\/>/)![0]
const ground =
  '<linearGradient id="ground" x2="0" y2="1"><stop stop-color="#6F8AF5"/><stop offset="1" stop-color="#3D6DFC"/></linearGradient>'

/** The mark, taking this share of the width of a square of 256. */
const mark = (share: number, colour: string) =>
  `<g fill="${colour}" transform="translate(${128 * (1 - share)} ${128 * (1 - share)}) scale(${share})">${face}</g>`

function draw(file: string, size: number, content: string) {
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 256 256">${content}</svg>`
  writeFileSync(`assets/${file}.png`, new Resvg(svg, { fitTo: { mode: 'width', value: size } }).render().asPng())
}

draw('icon', 1024, `<defs>${ground}</defs><rect width="256" height="256" fill="url(#ground)"/>${mark(0.62, '#fff')}`)
draw('icon-front', 1024, mark(0.42, '#fff')) // Android cuts any shape out of it: only the middle is sure to be seen.
draw('splash', 560, mark(1, '#3D6DFC'))
draw('notify', 96, mark(0.92, '#fff')) // Android takes its outline alone and gives it the colour.
