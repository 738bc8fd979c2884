import type { Flow } from './layout'
import { type Road, sides, type Size, Sketch, type Spot } from './sketch'

// Places for those between whom most of the money moved, with their names and amounts: this is what one sees at once.

/** Looks like chance, and is the same each time: a graph always looks as it did. */
function dice() {
  let seed = 1
  return () => (seed = (seed * 48_271) % 2_147_483_647) / 2_147_483_647
}

/** Everybody's place at first: payers above, paid ones below, the first addresses between them. */
function begin(spots: Spot[], roads: Road[], { width, height }: Size) {
  const rows: Spot[][] = [[], [], []]
  for (const spot of spots) {
    const road = roads.find(({ source, target, isDown }) => isDown && (source === spot || target === spot))
    rows[spot.node.isStart ? 1 : road?.source === spot ? 0 : 2]!.push(spot)
  }
  for (const [row, some] of rows.entries()) {
    for (const [i, spot] of some.entries()) {
      Object.assign(spot, spot.last ?? { x: ((i + 0.5) / some.length) * width, y: (row / 2) * height })
    }
  }
}

/** The flows as one reads them: what comes back belongs to what went there. */
function roadsOf(flows: Flow[], spots: Spot[]) {
  const spotOf = new Map(spots.map((spot) => [spot.node, spot]))
  return flows.map(({ source, target, usd }): Road => {
    const back = flows.find((flow) => flow.source === target && flow.target === source)?.usd ?? 0
    const ends = { source: spotOf.get(source)!, target: spotOf.get(target)! }
    return { ...ends, share: 0.5, isDown: usd > back, isOwn: source.isStart || target.isStart }
  })
}

const STEPS = 6000
/**
 * Moves the `spots` until the flows between them read well: tries one small change after the other and keeps what is better, at first
 * also what is a little worse, as it may lead to something better still. Each step is one try; false says that it is done.
 */
export function settlerOf(spots: Spot[], flows: Flow[], size: Size) {
  const roads = roadsOf(flows, spots)
  begin(spots, roads, size)
  const sketch = new Sketch(spots, roads, size)
  const chance = dice()
  const within = (value: number, most: number) => Math.max(0, Math.min(most, value))
  /** Whoever was there before is not to be led through the whole picture. */
  const warmth = spots.some(({ last }) => last) ? 15 : 80
  let flaws = sketch.flaws()
  let tries = 0

  /** Changes something, and gives what changes it back. */
  function change(left: number) {
    const [spot, other] = [spots, spots].map((some) => some[Math.floor(chance() * some.length)]!) as [Spot, Spot]
    const road = roads[Math.floor(chance() * roads.length)]
    const { x, y, side } = spot
    const kind = chance()
    if (kind < 0.6 || !road) {
      const reach = 8 + 0.5 * size.width * left
      spot.x = within(x + (chance() - 0.5) * reach, size.width)
      spot.y = within(y + (chance() - 0.5) * reach * 1.5, size.height)
      return () => void Object.assign(spot, { x, y })
    }
    if (kind < 0.68) {
      const swap = () => void ([spot.x, spot.y, other.x, other.y] = [other.x, other.y, spot.x, spot.y])
      swap()
      return swap
    }
    if (kind < 0.82) {
      spot.side = Math.floor(chance() * sides.length)
      return () => void (spot.side = side)
    }
    const { share } = road
    road.share = 0.3 + 0.4 * chance()
    return () => void (road.share = share)
  }

  const step = () => {
    const left = 1 - tries / STEPS
    const undo = change(left)
    const now = sketch.flaws()
    if (now < flaws || chance() < Math.exp((flaws - now) / (warmth * left ** 3 + 0.1))) flaws = now
    else undo()
    return ++tries < STEPS
  }
  return { step, roads, sketch }
}
