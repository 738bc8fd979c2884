import type { Node } from './layout'
import { BEND, curveOf } from './picture'

// Rates how easy a layout of the main flows is to read, before anything is painted. All sizes are in points on the screen.

export type Point = { x: number; y: number }
export type Size = { width: number; height: number }
export type Box = [left: number, top: number, right: number, bottom: number]

/** A disc with its name. */
export type Spot = Point & {
  node: Node
  r: number
  /** Half the width of its name. */
  wide: number
  /** The side of the disc with the name: an index of `sides`. */
  side: number
  /** Its position in the last layout, if it had one. */
  last?: Point
}
/** A flow with its amount. */
export type Road = {
  source: Spot
  target: Spot
  /** Where along the flow the amount is, from 0 to 1. */
  share: number
  /** More money flows in this direction than back. Its target should be lower on the screen. */
  isDown: boolean
  /** One of its ends is an address that the graph began with. */
  isOwn: boolean
}

/** A name is below, above, to the right or to the left of its disc. */
export const sides = [
  [0, 1],
  [0, -1],
  [1, 0],
  [-1, 0],
] as const
/** Half the height of a name, and half the size of an amount. */
const NAME_HIGH = 8
const AMOUNT = { wide: 38, high: 12 }
/** How far texts may reach beyond the space for discs. */
const EDGE = { x: 32, top: 26, bottom: 34 }
/** Things that are nearer to each other than this count as touching. */
const GAP = 3

const SAMPLES = 18
/** The weights of start, control point and end in a quadratic Bézier curve, after this share of the way. */
const partsAt = (share: number) => [(1 - share) ** 2, 2 * share * (1 - share), share ** 2] as const
/** A flow is checked at these points. They are closest together at its ends, where the names are. */
const parts = Array.from({ length: SAMPLES + 1 }, (_, i) => partsAt((1 - Math.cos((Math.PI * i) / SAMPLES)) / 2))

/** The weight of each flaw. Weights for a size or a distance apply per point. */
const weights = {
  touch: 25,
  overlap: 6,
  outside: 8,
  lineOnText: 18,
  crossing: 45,
  tooShort: 4,
  // Higher than `ownLength`, so that flows past the addresses in the centre don't cross the whole screen.
  length: 0.3,
  ownLength: 0.06,
  tooFlat: 0.2,
  ownTooFlat: 0.9,
  offCentre: 5,
  moved: 0.6,
  crowd: 12,
}
/** This much of a flow's length must be visible beside its amount. */
const SEEN = 55
/** The target of a flow should be lower than its source by this share of the screen's height. */
const FALL = 0.3

/**
 * The layout of a graph. It is rated thousands of times, so all numbers are in flat arrays. `boxes` holds the left, top, right and
 * bottom edge of each disc, then of each name, then of each amount. `samples` holds x and y of points along each flow.
 */
export class Sketch {
  private boxes: Float64Array
  private samples: Float64Array
  private spots: Spot[]
  private roads: Road[]
  private size: Size
  /** How many addresses the graph began with. */
  private starts: number
  constructor(spots: Spot[], roads: Road[], size: Size) {
    this.spots = spots
    this.roads = roads
    this.size = size
    this.starts = spots.filter(({ node }) => node.isStart).length
    this.boxes = new Float64Array(4 * (2 * spots.length + roads.length))
    this.samples = new Float64Array(2 * (SAMPLES + 1) * roads.length)
  }

  private setBox(i: number, x: number, y: number, wide: number, high: number) {
    this.boxes[4 * i] = x - wide
    this.boxes[4 * i + 1] = y - high
    this.boxes[4 * i + 2] = x + wide
    this.boxes[4 * i + 3] = y + high
  }

  private draw() {
    const { spots, roads, samples } = this
    const count = spots.length
    for (let i = 0; i < count; i++) {
      const { x, y, r, wide, side } = spots[i]!
      this.setBox(i, x, y, r + GAP, r + GAP)
      const [toX, toY] = sides[side]!
      this.setBox(count + i, x + toX * (r + wide + 4), y + toY * (r + NAME_HIGH + 2), wide, NAME_HIGH)
    }
    for (let i = 0; i < roads.length; i++) {
      const { source, target, share } = roads[i]!
      const cx = (source.x + target.x) / 2 + (target.y - source.y) * BEND
      const cy = (source.y + target.y) / 2 - (target.x - source.x) * BEND
      for (let sample = 0; sample <= SAMPLES; sample++) {
        const [a, b, c] = parts[sample]!
        const at = 2 * (i * (SAMPLES + 1) + sample)
        samples[at] = a * source.x + b * cx + c * target.x
        samples[at + 1] = a * source.y + b * cy + c * target.y
      }
      const [a, b, c] = partsAt(share)
      const [x, y] = [a * source.x + b * cx + c * target.x, a * source.y + b * cy + c * target.y]
      this.setBox(2 * count + i, x, y, AMOUNT.wide, AMOUNT.high)
    }
  }

  /** How hard the layout is to read: overlaps, crossing lines, money that doesn't flow down, and wasted space. */
  flaws() {
    this.draw()
    let flaws = this.overlaps()
    for (let i = 0; i < this.roads.length; i++) flaws += this.flawsOfRoad(i)
    return flaws + this.waste()
  }

  private overlaps() {
    const { boxes, spots, size } = this
    const count = boxes.length / 4
    let flaws = 0
    for (let i = 0; i < count; i++) {
      const [left, top, right, bottom] = [boxes[4 * i]!, boxes[4 * i + 1]!, boxes[4 * i + 2]!, boxes[4 * i + 3]!]
      const out =
        Math.max(0, -EDGE.x - left) +
        Math.max(0, right - size.width - EDGE.x) +
        Math.max(0, -EDGE.top - top) +
        Math.max(0, bottom - size.height - EDGE.bottom)
      if (out) flaws += weights.touch + weights.outside * out
      for (let j = 0; j < i; j++) {
        const byX = Math.min(right, boxes[4 * j + 2]!) - Math.max(left, boxes[4 * j]!)
        if (byX <= 0) continue
        const byY = Math.min(bottom, boxes[4 * j + 3]!) - Math.max(top, boxes[4 * j + 1]!)
        const isOwnName = i < 2 * spots.length && j === i - spots.length
        if (byY > 0 && !isOwnName) flaws += weights.touch + weights.overlap * Math.min(byX, byY)
      }
    }
    return flaws
  }

  private flawsOfRoad(i: number) {
    const { source, target, isDown, isOwn } = this.roads[i]!
    const length = Math.sqrt((source.x - target.x) ** 2 + (source.y - target.y) ** 2)
    const hidden =
      (2 * (AMOUNT.wide * Math.abs(source.x - target.x) + AMOUNT.high * Math.abs(source.y - target.y))) / (length || 1)
    const missing = Math.max(0, SEEN + hidden + source.r + target.r - length)
    const tooFlat = isDown ? Math.max(0, FALL * this.size.height - (target.y - source.y)) : 0
    return (
      weights.lineOnText * this.hits(i) +
      weights.crossing * this.crossings(i) +
      weights.tooShort * missing +
      (isOwn ? weights.ownLength : weights.length) * length +
      (isOwn ? weights.ownTooFlat : weights.tooFlat) * tooFlat
    )
  }

  /** How many sampled points of a flow lie on texts, or on discs other than its own. */
  private hits(i: number) {
    const { boxes, samples, spots, roads } = this
    const { source, target } = roads[i]!
    const [first, end] = [2 * i * (SAMPLES + 1), 2 * (i + 1) * (SAMPLES + 1)]
    let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity]
    for (let at = first; at < end; at += 2) {
      left = Math.min(left, samples[at]! - GAP)
      right = Math.max(right, samples[at]! + GAP)
      top = Math.min(top, samples[at + 1]! - GAP)
      bottom = Math.max(bottom, samples[at + 1]! + GAP)
    }
    let hits = 0
    for (let j = 0; j < boxes.length / 4; j++) {
      const [boxLeft, boxTop, boxRight, boxBottom] = [boxes[4 * j]!, boxes[4 * j + 1]!, boxes[4 * j + 2]!, boxes[4 * j + 3]!]
      if (left > boxRight || right < boxLeft || top > boxBottom || bottom < boxTop) continue // Most boxes are far away.
      if (spots[j] === source || spots[j] === target || j === 2 * spots.length + i) continue
      for (let at = first; at < end; at += 2) {
        const [x, y] = [samples[at]!, samples[at + 1]!]
        if (x > boxLeft - GAP && x < boxRight + GAP && y > boxTop - GAP && y < boxBottom + GAP) hits++
      }
    }
    return hits
  }

  /** How often a flow crosses the earlier ones in the list. Flows that share a disc don't count. */
  private crossings(i: number) {
    const { roads } = this
    const { source, target } = roads[i]!
    const piece = (2 * SAMPLES) / 3 // A flow bends so little that three straight pieces are exact enough.
    let count = 0
    for (let j = 0; j < i; j++) {
      const other = roads[j]!
      if (other.source === source || other.target === source || other.source === target || other.target === target) continue
      const [own, others] = [2 * i * (SAMPLES + 1), 2 * j * (SAMPLES + 1)]
      for (let a = own; a < own + 2 * SAMPLES; a += piece) {
        for (let b = others; b < others + 2 * SAMPLES; b += piece) if (this.isCrossing(a, a + piece, b, b + piece)) count++
      }
    }
    return count
  }

  /** Whether the line between two sampled points crosses the line between two others. */
  private isCrossing(a: number, b: number, c: number, d: number) {
    return this.isLeft(a, b, c) !== this.isLeft(a, b, d) && this.isLeft(c, d, a) !== this.isLeft(c, d, b)
  }
  private isLeft(from: number, to: number, at: number) {
    const { samples } = this
    const [x, y] = [samples[from]!, samples[from + 1]!]
    return (samples[to]! - x) * (samples[at + 1]! - y) > (samples[to + 1]! - y) * (samples[at]! - x)
  }

  /** Grows when the addresses that the graph began with are off centre, nodes are close together, or nodes have moved far. */
  private waste() {
    const { spots, size } = this
    const room = (weights.crowd * size.width * size.height) / spots.length
    const offCentre = weights.offCentre / this.starts / size.height
    let flaws = 0
    for (let i = 0; i < spots.length; i++) {
      const { x, y, node, last } = spots[i]!
      if (node.isStart) flaws += offCentre * ((x - size.width / 2) ** 2 + (y - size.height / 2) ** 2)
      if (last) flaws += weights.moved * Math.sqrt((x - last.x) ** 2 + (y - last.y) ** 2)
      for (let j = 0; j < i; j++) flaws += room / ((x - spots[j]!.x) ** 2 + (y - spots[j]!.y) ** 2 + 400)
    }
    return flaws
  }
  /** The boxes that the layout takes on the screen, including those along the flows. */
  taken(): Box[] {
    this.draw()
    const lines = this.roads.flatMap((road) => {
      const { at, length } = curveOf(road, { x: 0, y: 0, k: 1 })
      const count = Math.ceil(length / 5)
      return Array.from({ length: count }, (_, i) => at(i / count)).map(([x, y]): Box => [x - 5, y - 5, x + 5, y + 5])
    })
    return [
      ...Array.from({ length: this.boxes.length / 4 }, (_, i) => Array.from(this.boxes.slice(4 * i, 4 * i + 4)) as Box),
      ...lines,
    ]
  }
}
