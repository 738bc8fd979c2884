import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { runUnlessLate } from '@/lib/runUnlessLate'
import { appState } from '@/platform/appState'
import { codeUpdates } from '@/platform/codeUpdates'

/** An optional update is applied once the app has been in the background for this long, or at its next start. */
const REST_MS = 10_000
const LONGEST_PAUSE_MS = 60_000

/** Repeats the download, after growing pauses, until it has worked. Resolves with false if it was aborted. */
async function download(signal: AbortSignal, onProgress: (share: number) => void, pauseMs = 400): Promise<boolean> {
  const report = (share: number) => signal.aborted || onProgress(share)
  try {
    await codeUpdates.download(report)
  } catch {
    report(0)
    await new Promise((resolve) => setTimeout(resolve, pauseMs))
    return !signal.aborted && download(signal, onProgress, Math.min(2 * pauseMs, LONGEST_PAUSE_MS))
  }
  return !signal.aborted
}

/**
 * Keeps the app's JavaScript code up to date: looks for an update whenever the app comes to the front. A mandatory update waits
 * for `install`, any other is downloaded in the background. `onNone` is called when there is no update.
 */
export function useCodeUpdates(onNone: () => void) {
  const [isOwed, setIsOwed] = useState(false)
  const [progress, setProgress] = useState<number>()
  const [isWaiting, setIsWaiting] = useState(false)
  const running = useRef<AbortController>(undefined)
  const tellNone = useEffectEvent(onNone)
  /** Starts a download, and aborts the one before it. */
  const start = (onProgress: (share: number) => void) => {
    running.current?.abort()
    running.current = new AbortController()
    return download(running.current.signal, onProgress)
  }

  useEffect(() => {
    const check = async () => {
      const found = await codeUpdates.check()
      setIsOwed(found?.mandatory ?? false)
      if (found?.mandatory) return
      // Stop an installation that the user has started, since the update is no longer mandatory.
      running.current?.abort()
      setProgress(undefined)
      if (!found) tellNone()
      else if (await start(() => {})) setIsWaiting(true)
    }
    // A check that fails changes nothing. The next one follows when the app comes to the front again.
    return appState.watch((isActive) => isActive && void check().catch(() => {}))
  }, [])

  useEffect(() => {
    if (!isWaiting) return undefined
    let timer: ReturnType<typeof setTimeout> | undefined
    const end = appState.watch((isActive) => {
      clearTimeout(timer)
      if (!isActive) timer = runUnlessLate(REST_MS, () => void codeUpdates.restart())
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
