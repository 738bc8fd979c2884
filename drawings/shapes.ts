// The shapes that all pictures share. Each returns SVG text, drawn around the point it is given.
// What keeps the pictures one family: colours from this palette only, light from above (every body is a gradient from its
// light to its deep tone), round corners, no outlines, a soft shadow where a thing stands. White never touches the edge of
// a picture: the same file is shown on white and on dark blue.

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
}
export const ink = '#1B2036'
/** Signs on gold: white would not be seen there. */
export const bronze = '#A8540A'

const defs = {
  ...Object.fromEntries(
    Object.entries(gradients).map(([name, [light, deep]]) => [
      name,
      `<linearGradient id="${name}" x2="0" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${deep}"/></linearGradient>`,
    ]),
  ),
  soft: '<filter id="soft" x="-1" y="-1" width="3" height="3"><feGaussianBlur stdDeviation="48"/></filter>',
}

/** A picture: its natural size in points, then what is on it, from back to front. */
export type Drawing = [width: number, height: number, ...parts: string[]]

export function svg([width, height, ...parts]: Drawing) {
  const body = parts.join('')
  const used = Object.entries(defs).flatMap(([name, def]) => (body.includes(`url(#${name})`) ? def : []))
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}"><defs>${used.join('')}</defs>${body}</svg>`
}

/** A colour: the name of a gradient, or a plain one. */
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
/** A glow without an edge, for backgrounds. */
export const glow = (x: number, y: number, r: number, colour: string, opacity: number) =>
  disc(x, y, r, colour, `opacity="${opacity}" filter="url(#soft)"`)
export const spark = (x: number, y: number, r: number, tone = 'gold') =>
  path(`M${x} ${y - r}Q${x} ${y} ${x + r} ${y}Q${x} ${y} ${x} ${y + r}Q${x} ${y} ${x - r} ${y}Q${x} ${y} ${x} ${y - r}Z`, tone)

/** The mascot's head and beak, on a grid of 256. Cut out of one another they are the product mark. */
const head =
  'M26 52C24 35 38 27 53 35L115 73Q128 81 141 73L203 35C218 27 232 35 230 52L227 138C224 197 180 230 128 230C76 230 32 197 29 138Z'
const beak = 'M128 168L143 186Q128 208 113 186Z'
const ring = (x: number, y: number, r: number) => `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0Z`
export const face = [head, beak, ...[82, 174].flatMap((x) => [ring(x, 138, 38), ring(x, 138, 17)])].join('')

/** The owl, 100 wide and 112 high, standing on (0, 0). */
export function mascot({ eyes = 'open' }: { eyes?: 'open' | 'closed' | 'up' } = {}) {
  const eye = (x: number) =>
    eyes === 'closed'
      ? line(`M${x - 12} -68Q${x} -57 ${x + 12} -68`, ink, 4.5)
      : disc(x, -67, 17, '#fff') +
        disc(x, eyes === 'up' ? -72 : -66, 9.5, ink) +
        disc(x + 3.5, eyes === 'up' ? -76 : -70, 3.2, '#fff')
  return [
    path('M-17 -6q0 -6 6 -6t6 6v3a3 3 0 0 1-3 3h-6a3 3 0 0 1-3-3ZM5 -6q0 -6 6 -6t6 6v3a3 3 0 0 1-3 3h-6a3 3 0 0 1-3-3Z', 'amber'),
    path('M-34 -60C-50 -44 -50 -20 -38 -10C-30 -14 -26 -30 -26 -44ZM34 -60C50 -44 50 -20 38 -10C30 -14 26 -30 26 -44Z', 'deep'),
    path('M-36 -60H36C40 -30 30 -5 0 -5S-40 -30 -36 -60Z', 'blue'),
    path('M-24 -46H24C26 -24 18 -9 0 -9S-26 -24 -24 -46Z', 'pale'),
    line('M-11 -27l4 4 4 -4M3 -27l4 4 4 -4M-4 -18l4 4 4 -4', '#6F8AF5', 2.6),
    at(-51.2, -121, path(head, 'blue'), { scale: 0.4 }),
    eye(-19),
    eye(19),
    at(-51.2, -121, path(beak, 'amber'), { scale: 0.4 }),
  ].join('')
}

/** A coin around (0, 0), with a sign on it. */
export const coin = (r: number, { tone = 'gold', sign = '' } = {}) =>
  disc(0, 0, r, tone) + disc(0, 0, r * 0.82, '#fff', 'opacity=".28"') + sign

/** The product mark, so many points wide around (0, 0). */
export const mark = (width: number, tone = '#fff') =>
  at(-width / 2, -width / 2, path(face, tone, 'fill-rule="evenodd"'), { scale: width / 256 })

/** A word in the app's typeface, its base line at (x, y). */
export const word = (text: string, x: number, y: number, size: number, tone: string, more = '') =>
  `<text x="${x}" y="${y}" font-family="Inter" font-weight="800" font-size="${size}" letter-spacing="${-size / 40}" fill="${paint(tone)}" ${more}>${text}</text>`

/** A card with its upper left corner at (0, 0). */
export const card = (width: number, height: number, tone = 'pale', r = 12) => box(0, 0, width, height, r, tone)
export const lines = (x: number, y: number, widths: number[], colour = '#8FAEFF', gap = 11) =>
  widths.map((width, row) => box(x, y + row * gap, width, 5, 2.5, colour)).join('')

/** Bars that stand on the line y = 0, from x = 0 to the right; the last one is the highlight. */
export const bars = (heights: number[], { width = 12, gap = 7, tone = 'sky', last = 'deep' } = {}) =>
  heights
    .map((height, i) =>
      box(i * (width + gap), -height, width, height, Math.min(5, width / 2), i === heights.length - 1 ? last : tone),
    )
    .join('')

/** A phone of 92 by 168 with its upper left corner at (0, 0); content is drawn on its screen of 80 by 156. */
export const phone = (content = '') =>
  box(0, 0, 92, 168, 18, 'night') + box(6, 6, 80, 156, 13, 'pale') + box(35, 11, 22, 5, 2.5, ink) + at(6, 6, content)

/** A magnifying glass around (0, 0); the handle points down right and is turned from there by so many degrees. */
export const lens = (r: number, turn: number, glass = '') =>
  at(0, 0, line(`M${r * 0.78} ${r * 0.78}L${r * 1.6} ${r * 1.6}`, 'amber', r * 0.36), { turn }) +
  disc(0, 0, r, 'deep') +
  disc(0, 0, r * 0.78, 'pale') +
  glass
