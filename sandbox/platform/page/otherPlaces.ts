import type { Flow, Node } from './layout'
import type { Box, Size, Spot } from './sketch'

// Finds positions for all nodes around the main flows, each as near to its neighbours as there is room.

/** The side length of a grid cell, in points. */
const CELL = 4
/** How many cells texts may reach beyond the space for discs. */
const EDGE = { x: 8, y: 5 }

/** The content of a cell: 0 is nothing, 1 the margin around a node, 2 a node, its name or a flow. */
type Use = 0 | 1 | 2

/** Knows which parts of the screen are taken. */
class Grid {
  columns: number
  rows: number
  private line: number
  private cells: Uint8Array

  constructor({ width, height }: Size) {
    this.columns = Math.ceil(width / CELL)
    this.rows = Math.ceil(height / CELL)
    this.line = this.columns + 2 * EDGE.x
    this.cells = new Uint8Array(this.line * (this.rows + 2 * EDGE.y))
  }

  take([left, top, right, bottom]: Box, use: Use) {
    const [fromX, toX] = [Math.max(0, Math.floor(left / CELL) + EDGE.x), Math.min(this.line, Math.ceil(right / CELL) + EDGE.x)]
    const end = Math.min(this.rows + 2 * EDGE.y, Math.ceil(bottom / CELL) + EDGE.y)
    for (let y = Math.max(0, Math.floor(top / CELL) + EDGE.y); y < end; y++) {
      if (fromX < toX) this.cells.fill(use, y * this.line + fromX, y * this.line + toX)
    }
  }

  /** Whether no cell in the box has a higher `Use` than this. */
  isFree([left, top, right, bottom]: Box, use: Use) {
    const [fromX, toX] = [Math.floor(left / CELL) + EDGE.x, Math.ceil(right / CELL) + EDGE.x]
    const [fromY, toY] = [Math.floor(top / CELL) + EDGE.y, Math.ceil(bottom / CELL) + EDGE.y]
    if (fromX < 0 || fromY < 0 || toX > this.line || toY > this.rows + 2 * EDGE.y) return false
    for (let y = fromY; y < toY; y++) {
      for (let x = fromX; x < toX; x++) if (this.cells[y * this.line + x]! > use) return false
    }
    return true
  }

  /** The free area, in square points. */
  room = () => CELL ** 2 * this.cells.reduce((free, use) => free + (use ? 0 : 1), 0)
}

/** By node and neighbour: how much more US dollars the node has sent than received. */
function balancesOf(flows: Flow[]) {
  const balances = new Map<Node, Map<Node, number>>()
  const add = (node: Node, other: Node, usd: number) => {
    const own = balances.get(node) ?? new Map<Node, number>()
    balances.set(node, own.set(other, (own.get(other) ?? 0) + usd))
  }
  for (const { source, target, usd } of flows) {
    add(source, target, usd)
    add(target, source, -usd)
  }
  return balances
}

/** A neighbour that a node should be near. `way` is 1 if the node receives money from it and belongs below it, -1 if above. */
type Pull = { x: number; y: number; way: number }

/** The free position that is nearest to all pulls. Searches from the first pull outwards, until no position can be nearer. */
function nearest(pulls: [Pull, ...Pull[]], { columns, rows }: Grid, isFree: (x: number, y: number) => boolean, salt: number) {
  const [first] = pulls
  const [middleX, middleY] = [Math.floor(first.x / CELL), Math.floor(first.y / CELL)]
  // Turns 0, 1, 2, 3, 4, ... into 0, -1, 1, -2, 2, ...
  const turn = (i: number) => (i % 2 ? -(i + 1) / 2 : i / 2)
  let [least, found] = [Infinity, undefined as { x: number; y: number } | undefined]
  for (let i = 0; i <= 2 * rows; i++) {
    const row = middleY + turn(i)
    const y = (row + 0.5) * CELL
    const dy = 0.5 * (y - first.y) ** 2
    if (dy > least ** 2) break
    if (row < 0 || row >= rows) continue
    for (let j = 0; j <= 2 * columns; j++) {
      const column = middleX + turn(j)
      const x = (column + 0.5) * CELL
      if ((x - first.x) ** 2 + dy > least ** 2) break
      if (column < 0 || column >= columns) continue
      // A small random cost breaks up straight rows, which would look as if they had a meaning.
      let cost = (Math.imul(column * 8191 + row * 131_071 + salt * 524_287, 0x9e3779b1) >>> 28) & 15
      for (const pull of pulls) {
        cost += Math.sqrt((x - pull.x) ** 2 + 0.5 * (y - pull.y) ** 2)
        if (pull.way * (y - pull.y) < 0) cost += 60 + 2 * Math.abs(y - pull.y)
      }
      if (cost < least && isFree(x, y)) [least, found] = [cost, { x, y }]
    }
  }
  return found
}

/** The nodes whose names are shown: known names first, until the boxes take a third of the free area. */
function namedOf(spots: Spot[], room: number) {
  let left = 0.35 * room
  const sorted = spots.toSorted((a, b) => Number(!a.node.name) - Number(!b.node.name))
  const end = sorted.findIndex(({ wide, r }) => r <= 6 || (left -= 2 * Math.max(wide, r) * (2 * r + 18)) < 0)
  return new Set(end < 0 ? sorted : sorted.slice(0, end))
}

/** The margin around each node with which all of them fill the free area evenly. */
function marginOf(spots: Spot[], named: Set<Spot>, room: number) {
  const sizes = spots.map((spot) =>
    named.has(spot) ? [2 * Math.max(spot.wide, spot.r), 2 * spot.r + 18] : [2 * spot.r, 2 * spot.r],
  )
  const rims = sizes.reduce((sum, [wide, high]) => sum + wide! + high!, 0)
  const missing = sizes.reduce((sum, [wide, high]) => sum + wide! * high!, 0) - 0.6 * room
  // With this margin on every side, all boxes together cover 60% of the free area.
  const margin = (Math.sqrt(Math.max(0, rims ** 2 - 4 * spots.length * missing)) - rims) / (4 * spots.length)
  return Math.max(0, Math.min(20, margin))
}

type Others = { spots: Spot[]; placed: Map<Node, Spot>; taken: Box[]; flows: Flow[]; size: Size }

/** Returns a function that places the next of the `spots` and adds it to `placed`. It returns false when none is left. */
export function placerOf({ spots, placed, taken, flows, size }: Others) {
  const grid = new Grid(size)
  for (const box of taken) grid.take(box, 2)
  const room = grid.room()
  const named = namedOf(spots, room)
  const margin = marginOf(spots, named, room)
  const balances = balancesOf(flows)

  function pullsOn({ node, last }: Spot): [Pull, ...Pull[]] {
    if (last) return [{ ...last, way: 0 }]
    const pulls = Array.from(balances.get(node) ?? []).flatMap(([other, usd]) => {
      const at = placed.get(other)
      return at ? [{ x: at.x, y: at.y, way: -Math.sign(usd) }] : []
    })
    const [first = { x: size.width / 2, y: size.height / 2, way: 0 }, ...others] = pulls
    return [first, ...others]
  }

  type Way = { gap: number; isNamed: boolean; isStrict: boolean }
  /** Without a `gap` the node may lie in the margin of others. With `isStrict` it must lie on the right side of its neighbour. */
  function place(spot: Spot, pulls: [Pull, ...Pull[]], { gap, isNamed, isStrict }: Way) {
    const { r, wide } = spot
    const [{ y: level, way }] = pulls
    const aside = isNamed ? Math.max(wide, r) : r
    const below = isNamed ? r + 18 : r
    const boxAt = (x: number, y: number, by = 0): Box => [x - aside - by, y - r - by, x + aside + by, y + below + by]
    const fits = (x: number, y: number) => !(isStrict && way * (y - level) < 0) && grid.isFree(boxAt(x, y, gap), gap ? 0 : 1)
    const found = nearest(pulls, grid, fits, placed.size)
    if (!found) return false
    Object.assign(spot, found)
    if (gap) grid.take(boxAt(spot.x, spot.y, gap), 1)
    grid.take(boxAt(spot.x, spot.y), 2)
    return true
  }

  /** The sides (`way`) on which only margins are left. Later nodes there skip the search for free space. */
  const full = new Set<number>()
  let next = 0
  return () => {
    const spot = spots[next++]
    if (!spot) return false
    const pulls = pullsOn(spot)
    const [{ x, y, way }] = pulls
    const isNamed = named.has(spot)
    const gap = full.has(way) ? 0 : spot.last ? Math.min(2, margin) : margin
    const ways = [
      ...(gap ? [{ gap, isNamed, isStrict: true }] : []),
      ...(isNamed ? [{ gap: 0, isNamed, isStrict: true }] : []),
      { gap: 0, isNamed: false, isStrict: true },
      { gap: 0, isNamed: false, isStrict: false },
    ]
    const found = ways.findIndex((option) => place(spot, pulls, option))
    if (gap && found && !isNamed) full.add(way)
    // Nothing is free, so let the node overlap others.
    if (found < 0) Object.assign(spot, { x: x + 20 * Math.cos(next), y: y + 20 * Math.sin(next) })
    placed.set(spot.node, spot)
    return true
  }
}
