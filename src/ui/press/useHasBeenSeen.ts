import { useEffect, useState } from 'react'

/** The longest time between the two taps of a double tap. */
export const DOUBLE_TAP_MS = 300
/** How long a button that pays or signs must be visible, without any tap, before it works. */
export const HURRY_MS = 600

const STEP_MS = 100

const waiting = new Set<() => void>()

/** For the root view, as `onStartShouldSetResponderCapture`. It notices the start of every press without taking it over. */
export function hearPress() {
  for (const startAgain of waiting) startAgain()
  return false
}

/**
 * Whether a view has been visible for this long without a break. With `needsPause`, every press restarts the time, because it was
 * meant for what was there before.
 */
export function useHasBeenSeen(isVisible: boolean, forMs: number, needsPause = false) {
  const [hasBeen, setHasBeen] = useState(false)
  useEffect(() => {
    if (!isVisible) return undefined
    let seenMs = 0
    const startAgain = () => void (seenMs = 0)
    // Counts timer steps, not clock time. While the phone is busy, it draws nothing and reports presses late, so a delay of any
    // length counts as one step.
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
  }, [isVisible, forMs, needsPause])
  return hasBeen
}
