import type { Flow } from './layout'
import { type Road, sides, type Size, Sketch, type Spot } from './sketch'

// Finds positions for the ends of the main flows, with their names and amounts. Users look at these first.

/** Random numbers that are the same each time, so that a graph always gets the same layout. */
function seededRandom() {
  let seed = 1
  return () => (seed = (seed * 48_271) % 2_147_483_647) / 2_147_483_647
}

/** The first positions: senders above, receivers below, and the addresses that the graph began with between them. */
function placeInRows(spots: Spot[], roads: Road[], { width, height }: Size) {
  const rows: Spot[][] = [[], [], []]
  for (const spot of spots) {
    const road = roads.find(({ source, target, isDown }) => isDown && (source === spot || target === spot))
    rows[spot.node.isStart ? 1 : road?.source === spot ? 0 : 2]!.push(spot)
  }
  for (const [row, spotsInRow] of rows.entries()) {
    for (const [i, spot] of spotsInRow.entries()) {
      Object.assign(spot, spot.last ?? { x: ((i + 0.5) / spotsInRow.length) * width, y: (row / 2) * height })
    }
  }
}

/** Turns flows into roads. `isDown` is set for the larger direction between two nodes. */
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
 * Moves the `spots` until the flows between them are easy to read, by simulated annealing: each step tries one small change and
 * keeps it if the sketch gets better, or in the beginning even a little worse. `step` returns false after the last one.
 */
export function settlerOf(spots: Spot[], flows: Flow[], size: Size) {
  const roads = roadsOf(flows, spots)
  placeInRows(spots, roads, size)
  const sketch = new Sketch(spots, roads, size)
  const random = seededRandom()
  const within = (value: number, most: number) => Math.max(0, Math.min(most, value))
  /** Lower if there was a layout before, so that its nodes don't move far. */
  const temperature = spots.some(({ last }) => last) ? 15 : 80
  let flaws = sketch.flaws()
  let tries = 0

  /** Makes one random change, and returns the function that undoes it. */
  function change(left: number) {
    const [spot, other] = [spots, spots].map((all) => all[Math.floor(random() * all.length)]!) as [Spot, Spot]
    const road = roads[Math.floor(random() * roads.length)]
    const { x, y, side } = spot
    const kind = random()
    if (kind < 0.6 || !road) {
      const reach = 8 + 0.5 * size.width * left
      spot.x = within(x + (random() - 0.5) * reach, size.width)
      spot.y = within(y + (random() - 0.5) * reach * 1.5, size.height)
      return () => void Object.assign(spot, { x, y })
    }
    if (kind < 0.68) {
      const swap = () => void ([spot.x, spot.y, other.x, other.y] = [other.x, other.y, spot.x, spot.y])
      swap()
      return swap
    }
    if (kind < 0.82) {
      spot.side = Math.floor(random() * sides.length)
      return () => void (spot.side = side)
    }
    const { share } = road
    road.share = 0.3 + 0.4 * random()
    return () => void (road.share = share)
  }

  const step = () => {
    const left = 1 - tries / STEPS
    const undo = change(left)
    const now = sketch.flaws()
    if (now < flaws || random() < Math.exp((flaws - now) / (temperature * left ** 3 + 0.1))) flaws = now
    else undo()
    return ++tries < STEPS
  }
  return { step, roads, sketch }
}
