import { useEffect, useEffectEvent, useState } from 'react'
import { appState } from '@/platform/appState'
import { codeUpdates } from '@/platform/codeUpdates'

/** New code that nobody has to wait for is taken up once the app has rested this long. */
const REST_MS = 10_000
const LONGEST_PAUSE_MS = 60_000

/** Downloads until it has worked, after growing pauses. */
async function download(onProgress: (share: number) => void, pauseMs = 400): Promise<void> {
  try {
    await codeUpdates.download(onProgress)
  } catch {
    onProgress(0)
    await new Promise((resolve) => setTimeout(resolve, pauseMs))
    return download(onProgress, Math.min(2 * pauseMs, LONGEST_PAUSE_MS))
  }
}

/**
 * Keeps the app's own code up to date: looks for new code whenever the app comes to the foreground. Code that is needed
 * waits for `install`; all other comes silently. `onNone` hears that the newest code is running.
 */
export function useCodeUpdates(onNone: () => void) {
  const [isOwed, setIsOwed] = useState(false)
  const [progress, setProgress] = useState<number>()
  const [isWaiting, setIsWaiting] = useState(false)
  const tellNone = useEffectEvent(onNone)

  useEffect(() => {
    const look = async () => {
      const found = await codeUpdates.check().catch(() => undefined)
      setIsOwed(found?.mandatory ?? false)
      if (!found) tellNone()
      else if (!found.mandatory) {
        await download(() => {})
        setIsWaiting(true)
      }
    }
    return appState.watch((isActive) => isActive && void look())
  }, [])

  useEffect(() => {
    if (!isWaiting) return undefined
    let timer: ReturnType<typeof setTimeout> | undefined
    const end = appState.watch((isActive) => {
      clearTimeout(timer)
      if (!isActive) timer = setTimeout(() => void codeUpdates.restart(), REST_MS)
    })
    return () => {
      clearTimeout(timer)
      end()
    }
  }, [isWaiting])

  const install = async () => {
    if (progress !== undefined) return
    setProgress(0)
    await download(setProgress)
    await codeUpdates.restart()
  }
  return { isOwed, progress, install }
}
