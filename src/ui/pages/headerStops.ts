/** The offsets, from the top down, at which a header that folds while its page is scrolled can rest. At 0 it is open. */
export type Stops = readonly number[]

/** How far the header is folded: 0 is open, 1 its first stop, 2 the second, and what lies between. */
export function foldedAt(offset: number, stops: Stops) {
  'worklet'
  let passed = 0
  for (let index = 0; index < stops.length; index++) {
    const stop = stops[index]!
    if (offset < stop) return index + Math.max(0, offset - passed) / (stop - passed)
    passed = stop
  }
  return stops.length
}

/** Where a page goes on to that has come to rest with its header half folded. Nothing when it can stay. */
export function nextStop(offset: number, from: number, stops: Stops) {
  const index = stops.findIndex((stop) => offset < stop + 1)
  const isAtStop = index >= 0 && Math.abs(offset - stops[index]!) < 1 // Screens round.
  if (offset <= 0 || index < 0 || isAtStop || offset === from) return undefined
  return offset > from ? stops[index] : (stops[index - 1] ?? 0)
}
