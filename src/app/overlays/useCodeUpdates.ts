import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { punctually } from '@/lib/punctually'
import { appState } from '@/platform/appState'
import { codeUpdates } from '@/platform/codeUpdates'

/** New code that nobody has to wait for is taken up once the app has rested this long, or at its next start. */
const REST_MS = 10_000
const LONGEST_PAUSE_MS = 60_000

/** Downloads until it has worked, after growing pauses. Says whether it did before it was given up. */
async function download(given: AbortSignal, onProgress: (share: number) => void, pauseMs = 400): Promise<boolean> {
  const tell = (share: number) => given.aborted || onProgress(share)
  try {
    await codeUpdates.download(tell)
  } catch {
    tell(0)
    await new Promise((resolve) => setTimeout(resolve, pauseMs))
    return !given.aborted && download(given, onProgress, Math.min(2 * pauseMs, LONGEST_PAUSE_MS))
  }
  return !given.aborted
}

/**
 * Keeps the app's own code up to date: looks for new code whenever the app comes to the foreground. Code that is needed
 * waits for `install`; all other comes silently. `onNone` hears that the newest code is running.
 */
export function useCodeUpdates(onNone: () => void) {
  const [isOwed, setIsOwed] = useState(false)
  const [progress, setProgress] = useState<number>()
  const [isWaiting, setIsWaiting] = useState(false)
  const running = useRef<AbortController>(undefined)
  const tellNone = useEffectEvent(onNone)
  /** One download at a time: a new one takes the place of the last. */
  const start = (onProgress: (share: number) => void) => {
    running.current?.abort()
    running.current = new AbortController()
    return download(running.current.signal, onProgress)
  }

  useEffect(() => {
    const look = async () => {
      const found = await codeUpdates.check()
      setIsOwed(found?.mandatory ?? false)
      if (found?.mandatory) return
      // Whatever was being installed is no longer wanted.
      running.current?.abort()
      setProgress(undefined)
      if (!found) tellNone()
      else if (await start(() => {})) setIsWaiting(true)
    }
    // A check that fails changes nothing: the next one follows.
    return appState.watch((isActive) => isActive && void look().catch(() => {}))
  }, [])

  useEffect(() => {
    if (!isWaiting) return undefined
    let timer: ReturnType<typeof setTimeout> | undefined
    const end = appState.watch((isActive) => {
      clearTimeout(timer)
      if (!isActive) timer = punctually(REST_MS, () => void codeUpdates.restart())
    })
    return () => {
      clearTimeout(timer)
      end()
    }
  }, [isWaiting])

  const install = async () => {
    if (progress !== undefined) return
    setProgress(0)
    if (await start(setProgress)) await codeUpdates.restart()
  }
  return { isOwed, progress, install }
}
