// The basic shapes of all pictures. Each function returns SVG text.
// Rules that make the pictures look alike: only colours of this palette, light from above (every shape has a gradient from its
// light to its deep tone), round corners, no outlines, and a soft shadow under objects that stand on the ground. White never
// touches the edge of a picture, because the same file is shown on white and on dark blue.

export const gradients: Record<string, [light: string, deep: string]> = {
  blue: ['#6F8AF5', '#3D6DFC'],
  deep: ['#3D6DFC', '#2F54EB'],
  pale: ['#E9EFFF', '#C2D6FF'],
  sky: ['#C2D6FF', '#8FAEFF'],
  gold: ['#FFE180', '#FFA940'],
  amber: ['#FFC069', '#FF9A3D'],
  mint: ['#52D092', '#20B26B'],
  rose: ['#FF8A8A', '#FF5858'],
  teal: ['#5BD9D9', '#13C2C2'],
  purple: ['#8A80F0', '#574AE2'],
  pink: ['#E88AF5', '#D14BE7'],
  slate: ['#8395CC', '#6C7DAD'],
  night: ['#5D6BB0', '#38437A'],
  header: ['#000000', '#1B2036'],
}
export const ink = '#1B2036'
/** For signs on gold, where white would be hard to see. */
export const bronze = '#A8540A'

const defs = Object.entries(gradients).map(([name, [light, deep]]) => ({
  reference: `url(#${name})`,
  text: `<linearGradient id="${name}" x2="0" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${deep}"/></linearGradient>`,
}))

export type Drawing = { width: number; height: number; svg: string }

/** A drawing of this size in points. Its parts are listed from back to front. */
export function draw([width, height]: [width: number, height: number], ...parts: string[]): Drawing {
  const body = parts.join('')
  const used = defs.filter(({ reference }) => body.includes(reference)).map(({ text }) => text)
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}"><defs>${used.join('')}</defs>${body}</svg>`
  return { width, height, svg }
}

/** Accepts the name of a gradient, or a plain colour. */
const paint = (tone: string) => (gradients[tone] ? `url(#${tone})` : tone)

export const at = (x: number, y: number, part: string, { scale = 1, turn = 0 } = {}) =>
  `<g transform="translate(${x} ${y}) rotate(${turn}) scale(${scale})">${part}</g>`
export const path = (d: string, tone: string, more = '') => `<path d="${d}" fill="${paint(tone)}" ${more}/>`
export const line = (d: string, tone: string, width: number, more = '') =>
  `<path d="${d}" fill="none" stroke="${paint(tone)}" stroke-width="${width}" stroke-linecap="round" stroke-linejoin="round" ${more}/>`
export const disc = (x: number, y: number, r: number, tone: string, more = '') =>
  `<circle cx="${x}" cy="${y}" r="${r}" fill="${paint(tone)}" ${more}/>`
export const box = (x: number, y: number, width: number, height: number, r: number, tone: string, more = '') =>
  `<rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${r}" fill="${paint(tone)}" ${more}/>`

export const shadow = (x: number, y: number, width: number) =>
  `<ellipse cx="${x}" cy="${y}" rx="${width / 2}" ry="${width / 14}" fill="#3D6DFC" opacity=".16"/>`
/** A light spot without an edge, for backgrounds. It fades to nothing at the distance r. */
export const glow = (x: number, y: number, r: number, colour: string, opacity: number) => {
  const fading = [1, 0.85, 0.54, 0.24, 0.06, 0].map(
    (share, i) => `<stop offset="${i / 5}" stop-color="${colour}" stop-opacity="${(share * opacity).toFixed(3)}"/>`,
  )
  const id = `glow${x}-${y}`
  return `<radialGradient id="${id}">${fading.join('')}</radialGradient><ellipse cx="${x}" cy="${y}" rx="${r}" ry="${r}" fill="url(#${id})"/>`
}
export const spark = (x: number, y: number, r: number, tone = 'gold') =>
  path(`M${x} ${y - r}Q${x} ${y} ${x + r} ${y}Q${x} ${y} ${x} ${y + r}Q${x} ${y} ${x - r} ${y}Q${x} ${y} ${x} ${y - r}Z`, tone)

/** A word in the app's font. Its baseline starts at (x, y). */
export const word = (text: string, x: number, y: number, size: number, tone: string, more = '') =>
  `<text x="${x}" y="${y}" font-family="Inter" font-weight="800" font-size="${size}" letter-spacing="${-size / 40}" fill="${paint(tone)}" ${more}>${text}</text>`

/** The mascot's head and beak, on a grid of 256 by 256. `face` combines them to the product logo. */
export const head =
  'M26 52C24 35 38 27 53 35L115 73Q128 81 141 73L203 35C218 27 232 35 230 52L227 138C224 197 180 230 128 230C76 230 32 197 29 138Z'
export const beak = 'M128 168L143 186Q128 208 113 186Z'
/** A circle as a path. In a path with "evenodd", a smaller circle inside it is a hole. */
export const ring = (x: number, y: number, r: number) => `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0Z`
export const face = [head, beak, ...[82, 174].flatMap((x) => [ring(x, 138, 38), ring(x, 138, 17)])].join('')
