import { useEffect, useRef } from 'react'

/** Without news for so long, a page has come to rest. Browsers tell neither when a drag begins nor when it ends. */
const REST_MS = 150

/** Tells where a page has come to rest, and from where it was scrolled there. Its events go to what this gives. */
export function useScrollRest(tell: (offset: number, from: number) => void) {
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
    tell(scroll.offset, scroll.from)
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
    /** Gives the offset at which this movement began. */
    move: (offset: number) => {
      if (!scroll.isMoving) begin()
      scroll.offset = offset
      awaitRest()
      return scroll.from
    },
  }
}
