import type { Part } from '@/platform/photos.types'

/** The scale of a picture, and how far its centre is from the centre of its frame. */
export type Transform = { scale: number; x: number; y: number }
type Size = { width: number; height: number }
type Point = { x: number; y: number }

/** Limits an offset so that no edge of the picture comes inside the frame. */
function limited(offset: number, length: number, frame: number) {
  'worklet'
  const most = Math.max(0, (length - frame) / 2)
  return Math.min(most, Math.max(-most, offset))
}

export function movedBy({ scale, x, y }: Transform, by: Point, size: Size, frame: Size): Transform {
  'worklet'
  return {
    scale,
    x: limited(x + by.x, scale * size.width, frame.width),
    y: limited(y + by.y, scale * size.height, frame.height),
  }
}

/** Zooms while the point under the fingers stays in place. `at` is that point, relative to the centre of the frame. */
export function zoomedBy(
  { scale, x, y }: Transform,
  factor: number,
  at: Point,
  size: Size,
  frame: Size,
  largest: number,
): Transform {
  'worklet'
  const next = Math.min(largest, Math.max(1, scale * factor))
  const shift = 1 - next / scale
  return movedBy({ scale: next, x, y }, { x: (at.x - x) * shift, y: (at.y - y) * shift }, size, frame)
}

/** The part of the picture that is visible in the frame. */
export function visiblePart({ scale, x, y }: Transform, size: Size, frame: Size): Part {
  const width = frame.width / (scale * size.width)
  const height = frame.height / (scale * size.height)
  return {
    x: (1 - width) / 2 - x / (scale * size.width),
    y: (1 - height) / 2 - y / (scale * size.height),
    width,
    height,
  }
}
