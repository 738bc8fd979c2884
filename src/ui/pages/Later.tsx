import { type ReactNode, startTransition, useContext, useEffect, useState } from 'react'
import { PlaceContext } from '@/store/front'
import { afterPaint } from '@/ui/afterPaint'

/** At the latest then: a phone may never come to rest. */
const PATIENCE_MS = 400

type Part = { draw: () => void; isInFront: () => boolean }
/** What is still to come, in its order. */
const waiting = new Set<Part>()
let patienceMs = PATIENCE_MS
let idle: number | undefined

const nextInFront = () => Array.from(waiting).find(({ isInFront }) => isInFront())

function plan() {
  if (!nextInFront()) patienceMs = PATIENCE_MS
  if (waiting.size) idle ??= requestIdleCallback(drawNext, { timeout: patienceMs })
}
/** A page that the user has left waits for the one that he is reading. */
function drawNext() {
  idle = undefined
  const next = nextInFront() ?? Array.from(waiting)[0]
  next?.draw()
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

type Props = {
  /** As large as what will come. */
  place?: ReactNode
  children: ReactNode
}

/** A part of a page that nobody sees at first, unless `isSeen`: drawn when the phone has a moment, and all that has waited for longer is there. */
export function Later({ place, isSeen = false, children }: Props & { isSeen?: boolean }) {
  const [isDue] = useIsDue(isSeen)
  return isDue ? children : place
}

/** What is below the head of a page: the head answers the press that opens it. Of a page that nobody has opened yet it comes later. */
export function Soon({ place, children }: Props) {
  const [isDue, setIsDue] = useIsDue()
  const around = useContext(PlaceContext)
  useEffect(() => {
    if (isDue) return undefined
    let callOff = () => {}
    const look = () => {
      callOff()
      if (around.isInFront()) callOff = afterPaint(() => setIsDue(true))
    }
    look()
    const end = around.watch(look)
    return () => {
      end()
      callOff()
    }
  }, [isDue, setIsDue, around])
  return isDue ? children : place
}

/** A state that becomes true in its turn, or sooner when it is set. */
function useIsDue(isSeen = false) {
  const [isDue, setIsDue] = useState(isSeen)
  const { isInFront } = useContext(PlaceContext)
  useEffect(() => {
    if (isDue) return undefined
    // Whoever presses something meanwhile does not wait for the end of it.
    const part = { draw: () => startTransition(() => setIsDue(true)), isInFront }
    waiting.add(part)
    plan()
    return () => {
      waiting.delete(part)
      plan()
    }
  }, [isDue, isInFront])
  return [isDue, setIsDue] as const
}
