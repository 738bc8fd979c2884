import { useEffect, useEffectEvent } from 'react'
import { appState } from '@/platform/appState'

/**
 * Does something at every interval while `isWanted`, for the first time after one interval. It does not wait for what the last
 * turn began. While the app is hidden it rests; what is due by then is done when the app is back.
 */
export function usePolling(work: () => void, intervalMs: number, isWanted = true) {
  const turn = useEffectEvent(work)
  useEffect(() => {
    if (!isWanted) return
    let dueAt = Date.now() + intervalMs
    let timer: ReturnType<typeof setTimeout>
    const look = () => {
      clearTimeout(timer)
      if (!appState.isActive()) return
      if (Date.now() >= dueAt) {
        dueAt = Date.now() + intervalMs
        turn()
      }
      timer = setTimeout(look, dueAt - Date.now())
    }
    look()
    const unwatch = appState.watch(look)
    return () => {
      unwatch()
      clearTimeout(timer)
    }
  }, [intervalMs, isWanted])
}
