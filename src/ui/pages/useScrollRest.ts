import { useEffect, useRef } from 'react'

/** A page without scroll events for this long has come to rest. Browsers do not report the start and end of a drag. */
const REST_MS = 150

/**
 * Calls `onRest` with the offset at which a page came to rest and the one at which it started. Call the returned functions from
 * the page's scroll events.
 */
export function useScrollRest(onRest: (offset: number, from: number) => void) {
  const scroll = useRef({ offset: 0, from: 0, isHeld: false, isMoving: false }).current
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])

  const begin = () => {
    scroll.from = scroll.offset
    scroll.isMoving = true
  }
  const rest = () => {
    if (scroll.isHeld) return
    scroll.isMoving = false
    onRest(scroll.offset, scroll.from)
  }
  const awaitRest = () => {
    clearTimeout(timer.current)
    timer.current = setTimeout(rest, REST_MS)
  }

  return {
    hold: () => {
      begin()
      scroll.isHeld = true
    },
    release: () => {
      scroll.isHeld = false
      awaitRest()
    },
    /** Returns the offset at which this movement started. */
    move: (offset: number) => {
      if (!scroll.isMoving) begin()
      scroll.offset = offset
      awaitRest()
      return scroll.from
    },
  }
}
