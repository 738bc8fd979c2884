import { type ReactNode, startTransition, useDeferredValue, useEffect, useState } from 'react'

/** At the latest then: a phone may never come to rest. */
const PATIENCE_MS = 400

/** Draws what is still to come, in its order. */
const waiting = new Set<() => void>()
let patienceMs = PATIENCE_MS
let idle: number | undefined

function plan() {
  if (!waiting.size) patienceMs = PATIENCE_MS
  else idle ??= requestIdleCallback(drawNext, { timeout: patienceMs })
}
function drawNext() {
  idle = undefined
  for (const draw of waiting) return draw()
}

/** For a page that a finger has begun to move: one part follows the other now. */
export function drawSoon() {
  if (!waiting.size || patienceMs !== PATIENCE_MS) return
  patienceMs = 1
  if (idle !== undefined) cancelIdleCallback(idle)
  drawNext()
}

/** Calls in a moment of rest, once everything that waits above has been drawn. Gives the function that calls it off. */
export function whenAtRest(work: () => void) {
  const wait = () => requestIdleCallback(() => (waiting.size ? (next = wait()) : work()), { timeout: PATIENCE_MS })
  let next = wait()
  return () => cancelIdleCallback(next)
}

/** Whether something that can't be seen is to be drawn: when the phone has a moment, and all that has waited for longer is there. */
function useIsDue(isSeen = false) {
  const [isDue, setIsDue] = useState(isSeen)
  useEffect(() => {
    if (isDue) return undefined
    // Whoever presses something meanwhile does not wait for the end of it.
    const draw = () => startTransition(() => setIsDue(true))
    waiting.add(draw)
    plan()
    return () => {
      waiting.delete(draw)
      plan()
    }
  }, [isDue])
  return isDue
}

type Props = {
  /** As large as what will come. */
  place?: ReactNode
  children: ReactNode
}

/** A part of a page that nobody sees at first, unless `isSeen`. */
export const Later = ({ place, isSeen, children }: Props & { isSeen?: boolean }) => (useIsDue(isSeen) ? children : place)

/** What is below the head of a page: the head answers the press that opens it, and this is drawn while the next press is heard. */
export const Soon = ({ place, children }: Props) => (useDeferredValue(true, false) ? children : place)
