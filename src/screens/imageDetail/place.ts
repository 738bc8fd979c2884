/** How large a picture is drawn, and how far its middle is from that of the screen. */
export type Place = { scale: number; x: number; y: number }
type Point = { x: number; y: number }
type Size = { width: number; height: number }

const LARGEST = 5

/** Up to where an edge of the picture would come inside the screen. */
function within(offset: number, length: number, screen: number) {
  'worklet'
  const most = Math.max(0, (length - screen) / 2)
  return Math.min(most, Math.max(-most, offset))
}

export function moved({ scale, x, y }: Place, by: Point, size: Size, screen: Size): Place {
  'worklet'
  return {
    scale,
    x: within(x + by.x, scale * size.width, screen.width),
    y: within(y + by.y, scale * size.height, screen.height),
  }
}

/** What is under the fingers stays there. */
export function closer({ scale, x, y }: Place, factor: number, at: Point, size: Size, screen: Size): Place {
  'worklet'
  const next = Math.min(LARGEST, Math.max(1, scale * factor))
  const shift = 1 - next / scale
  const by = { x: (at.x - screen.width / 2 - x) * shift, y: (at.y - screen.height / 2 - y) * shift }
  return moved({ scale: next, x, y }, by, size, screen)
}
