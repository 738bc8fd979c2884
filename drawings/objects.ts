// Objects that appear in several pictures. Each is SVG text, with its centre, its foot or a corner at the point (0, 0).
import { fromSet } from './glyphs.ts'
import { at, beak, box, bronze, disc, draw, face, head, ink, line, path, ring } from './shapes.ts'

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

/** A coin around (0, 0). `sign` is SVG text that is drawn on it. */
export const coin = (r: number, { tone = 'gold', sign = '' } = {}) =>
  disc(0, 0, r, tone) + disc(0, 0, r * 0.82, '#fff', 'opacity=".28"') + sign

/** The product logo around (0, 0). */
export const mark = (width: number, tone = '#fff') =>
  at(-width / 2, -width / 2, path(face, tone, 'fill-rule="evenodd"'), { scale: width / 256 })

/** A card with its upper left corner at (0, 0). */
export const card = (width: number, height: number, tone = 'pale', r = 12) => box(0, 0, width, height, r, tone)
export const lines = (x: number, y: number, widths: number[], colour = '#8FAEFF', gap = 11) =>
  widths.map((width, row) => box(x, y + row * gap, width, 5, 2.5, colour)).join('')

/** A bar chart on the line y = 0, from x = 0 to the right. The last bar is highlighted. */
export const bars = (heights: number[], { width = 12, gap = 7, tone = 'sky', last = 'deep' } = {}) =>
  heights
    .map((height, i) =>
      box(i * (width + gap), -height, width, height, Math.min(5, width / 2), i === heights.length - 1 ? last : tone),
    )
    .join('')

/** A phone of 92 by 168 with its upper left corner at (0, 0). `content` is drawn on its screen, which is 80 by 156. */
export const phone = (content = '') =>
  box(0, 0, 92, 168, 18, 'night') + box(6, 6, 80, 156, 13, 'pale') + box(35, 11, 22, 5, 2.5, ink) + at(6, 6, content)

/** A magnifying glass around (0, 0). Its handle points to the lower right, and `turn` rotates it by that many degrees. */
export const lens = (r: number, turn: number, glass = '', tone = 'deep') =>
  at(0, 0, line(`M${r * 0.78} ${r * 0.78}L${r * 1.6} ${r * 1.6}`, 'amber', r * 0.36), { turn }) +
  disc(0, 0, r, tone) +
  disc(0, 0, r * 0.78, 'pale') +
  glass

/** A glyph of the icon set around (0, 0). */
export const glyph = (name: string, size: number, colour = '#fff') =>
  at(-size / 2, -size / 2, path(fromSet(name).d, colour), { scale: size / 256 })

/** A white glyph on a round badge. */
export const badge = (name: string, tone: string) => draw([48, 48], disc(24, 24, 24, tone), at(24, 24, glyph(name, 26)))

/** A gift box, 80 wide and 100 high, its floor at y = 4. */
export const gift = (body = 'deep', lid = 'blue') =>
  box(-34, -34, 68, 38, 8, body) +
  box(-40, -48, 80, 20, 7, lid) +
  box(-8, -48, 16, 52, 0, 'gold') +
  line('M0 -50C-22 -44 -28 -66 -14 -68C-4 -69 0 -56 0 -50C0 -56 4 -69 14 -68C28 -66 22 -44 0 -50Z', 'gold', 6)

/** A bell, 50 wide and 50 high, with its rim at y = -4. */
export const bell = path(
  'M-7 -4a7 7 0 0 0 14 0ZM-24 -8C-18 -14 -17 -20 -17 -28C-17 -40 -10 -47 0 -47S17 -40 17 -28C17 -20 18 -14 24 -8Q26 -4 21 -4H-21Q-26 -4 -24 -8Z',
  'gold',
)

/** A wallet, 94 wide and 78 high, with its upper left corner at (0, 0). */
export const wallet =
  path('M0 12Q0 0 12 0H70Q80 0 80 10V24H0Z', 'deep') +
  box(0, 10, 94, 68, 14, 'blue') +
  path('M60 32H94V58H60A13 13 0 0 1 60 32Z', 'pale') +
  disc(64, 45, 5.5, 'deep')

/** A key, 97 wide. The ring is around (0, 0), and the teeth are on the right. */
export const key =
  path(ring(0, 0, 25) + ring(-7, 0, 8), 'gold', 'fill-rule="evenodd"') +
  path('M22 -8H66Q72 -8 72 -2V12Q72 16 68 16H64Q60 16 60 12V8H50V12Q50 16 46 16H42Q38 16 38 12V8H22Z', 'gold')

/** An open envelope with a letter in it, 76 wide and 70 high, around (0, 0). */
export const envelope =
  path('M-38 -4L-5 -28Q0 -32 5 -28L38 -4V20H-38Z', 'deep') +
  box(-28, -36, 56, 60, 6, 'pale') +
  lines(-18, -25, [30, 20]) +
  path('M-38 -2L-4 20Q0 22 4 20L38 -2V26Q38 34 30 34H-30Q-38 34 -38 26Z', 'blue')

/** A coin with the product logo, which stands for the app's points. */
export const point = (r: number) => coin(r, { sign: mark(r * 1.3, bronze) })
