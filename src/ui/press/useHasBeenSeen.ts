import { useEffect, useState } from 'react'

/** The second tap of a double tap comes within this time. */
export const DOUBLE_TAP_MS = 300
/** And so long may somebody in a hurry press once more. */
export const HURRY_MS = 600

const STEP_MS = 100

const waiting = new Set<() => void>()

/** For the view around all others, as `onStartShouldSetResponderCapture`: hears each press as it begins, and takes none. */
export function hearPress() {
  for (const startAgain of waiting) startAgain()
  return false
}

/**
 * Whether a view has stood there for so long, since it came or came back; with `needsPause` also since anybody has pressed anything:
 * whoever goes on pressing means what was there before.
 */
export function useHasBeenSeen(isThere: boolean, forMs: number, needsPause = false) {
  const [hasBeen, setHasBeen] = useState(false)
  useEffect(() => {
    if (!isThere) return undefined
    let seenMs = 0
    const startAgain = () => void (seenMs = 0)
    // However long a slow phone is busy, that counts as one step: nothing is drawn meanwhile, and presses are heard late.
    const steps = setInterval(() => {
      seenMs += STEP_MS
      if (seenMs < forMs) return
      stop()
      setHasBeen(true)
    }, STEP_MS)
    const stop = () => {
      clearInterval(steps)
      waiting.delete(startAgain)
    }
    if (needsPause) waiting.add(startAgain)
    return () => {
      stop()
      setHasBeen(false)
    }
  }, [isThere, forMs, needsPause])
  return hasBeen
}
