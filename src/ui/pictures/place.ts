import type { Part } from '@/platform/photos.types'

/** How large a picture is drawn, and how far its middle is from that of its frame. */
export type Place = { scale: number; x: number; y: number }
type Size = { width: number; height: number }
type Point = { x: number; y: number }

/** Up to where an edge of the picture would come inside the frame. */
function within(offset: number, length: number, frame: number) {
  'worklet'
  const most = Math.max(0, (length - frame) / 2)
  return Math.min(most, Math.max(-most, offset))
}

export function moved({ scale, x, y }: Place, by: Point, size: Size, frame: Size): Place {
  'worklet'
  return {
    scale,
    x: within(x + by.x, scale * size.width, frame.width),
    y: within(y + by.y, scale * size.height, frame.height),
  }
}

/** What is under the fingers stays there: `at` is seen from the middle of the frame. */
export function closer({ scale, x, y }: Place, factor: number, at: Point, size: Size, frame: Size, largest: number): Place {
  'worklet'
  const next = Math.min(largest, Math.max(1, scale * factor))
  const shift = 1 - next / scale
  return moved({ scale: next, x, y }, { x: (at.x - x) * shift, y: (at.y - y) * shift }, size, frame)
}

/** What of a picture that fills the frame stands in it. */
export function partIn({ scale, x, y }: Place, size: Size, frame: Size): Part {
  const width = frame.width / (scale * size.width)
  const height = frame.height / (scale * size.height)
  return {
    x: (1 - width) / 2 - x / (scale * size.width),
    y: (1 - height) / 2 - y / (scale * size.height),
    width,
    height,
  }
}
