// The one-colour shapes of the icons. Most are from the icon set, the others are our own.
// All use the set's grid of 256 by 256, so that they can be coloured and scaled in the same way.
import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import paper from 'paper'
import { face } from './shapes.ts'

const { resolve } = createRequire(import.meta.url)
paper.setup(new paper.Size(256, 256))

/** `shade` is rendered below `d`, with an opacity of 0.2. */
export type Glyph = { d: string; shade?: string }

/** A glyph of the icon set, for example "fill/bell-fill". */
export function fromSet(name: string): Glyph {
  const svg = readFileSync(resolve(`@phosphor-icons/core/assets/${name}.svg`), 'utf8')
  const paths = [...svg.matchAll(/<path d="([^"]+)"( opacity="0.2")?\/>/g)]
  const d = paths.find(([, , shaded]) => !shaded)?.[1]
  if (!d) throw new Error(`${name} has no outline`)
  return { d, shade: paths.find(([, , shaded]) => shaded)?.[1] }
}

const outline = (name: string) => new paper.CompoundPath(fromSet(name).d)
const disc = (x: number, y: number, r: number): paper.PathItem => new paper.Path.Circle([x, y], r)
const unite = (first: paper.PathItem, ...others: paper.PathItem[]) => others.reduce((all, path) => all.unite(path), first)

/** A straight stroke with round ends. */
function bar(x1: number, y1: number, x2: number, y2: number, width: number) {
  const way = new paper.Point(x2 - x1, y2 - y1)
  const body = new paper.Path.Rectangle([x1, y1 - width / 2], [way.length, width])
  body.rotate(way.angle!, [x1, y1])
  return unite(body, disc(x1, y1, width / 2), disc(x2, y2, width / 2))
}

/** Part of a ring with round ends. It runs clockwise and starts `from` degrees after the top. */
function arc(r: number, width: number, from: number, degrees: number) {
  const point = (angle: number, radius = r) =>
    new paper.Point(128, 128).add(new paper.Point({ angle: from + angle - 90, length: radius }))
  const sector = new paper.Path([point(0, 0), ...Array.from({ length: 13 }, (_, i) => point((i / 12) * degrees, 300))])
  sector.closed = true
  const ends = [point(0), point(degrees)].map(({ x, y }) => disc(x!, y!, width / 2))
  return unite(ring(r, width).intersect(sector), ...ends)
}
const ring = (r: number, width: number) => disc(128, 128, r + width / 2).subtract(disc(128, 128, r - width / 2))

// A badge has its centre at (200, 56). The glyph is cut away around it, so that a gap remains.
const badged = (name: string, badge: paper.PathItem) =>
  outline(name)
    .subtract(disc(200, 56, 58))
    .unite(badge)
const plus = unite(bar(200, 28, 200, 84, 18), bar(172, 56, 228, 56, 18))
const tick = unite(bar(172, 58, 190, 76, 18), bar(190, 76, 228, 38, 18))
const pencil = outline('fill/pencil-simple-fill')
pencil.scale(0.42, [128, 128])
pencil.translate([74, -74])

const mark = new paper.CompoundPath(face)
const smallMark = mark.clone()
smallMark.scale(0.54, [128, 128])

const question = outline('fill/question-fill')
question.scale(0.94, [128, 128])
question.translate([-21.3, -21.3])

const write = (path: paper.PathItem) =>
  path.pathData.replace(/-?\d+\.\d+/g, (number) => String(Number(Number(number).toFixed(1))))
const spinner = (r: number, width: number, degrees: number) => ({
  d: write(arc(r, width, 0, degrees)),
  shade: write(ring(r, width)),
})

export const own = {
  bellPlus: { d: write(badged('regular/bell', plus)) },
  bellPlusFill: { d: write(badged('fill/bell-fill', plus)) },
  bellCheck: { d: write(badged('regular/bell', tick)) },
  bellPencil: { d: write(badged('regular/bell', pencil)) },
  tagPlusFill: { d: write(badged('fill/tag-fill', plus)) },
  /** The face of the mascot. Its brow forms a V. */
  mark: { d: write(mark) },
  coinWithMark: { d: write(disc(128, 128, 104).subtract(smallMark)) },
  disc: { d: write(disc(128, 128, 128)) },
  minusShort: { d: write(bar(61.3, 128, 194.7, 128, 16)) },
  plusShort: { d: write(unite(bar(61.3, 128, 194.7, 128, 16), bar(128, 61.3, 128, 194.7, 16))) },
  /** The question mark is at the upper left of its square, because it stands beside the title that it explains. */
  question: { d: write(question) },
  spinner: spinner(98, 26, 100),
  spinnerThin: spinner(98, 14, 100),
  spinnerOpen: { d: write(arc(119, 16, 90, 300)) },
} satisfies Record<string, Glyph>

/** The logo of a wallet brand, scaled up from the package's grid of 24. */
export async function fromBrand(name: string): Promise<Glyph> {
  const { default: svg } = await import(`@web3icons/core/svgs/wallets/mono/${name}.svg.js`)
  const path = new paper.CompoundPath(svg.match(/ d="([^"]+)"/)[1])
  path.scale(256 / 24, [0, 0])
  return { d: write(path) }
}
