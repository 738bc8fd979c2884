import { useEffect, useEffectEvent } from 'react'
import { appState } from '@/platform/appState'

/**
 * Calls `work` at every interval while `isWanted`, first after one interval. It does not wait for the previous call to finish. In
 * the background it pauses; a call that was due then is made when the app comes back.
 */
export function usePolling(work: () => void, intervalMs: number, isWanted = true) {
  const run = useEffectEvent(work)
  useEffect(() => {
    if (!isWanted) return
    let dueAt = Date.now() + intervalMs
    let timer: ReturnType<typeof setTimeout>
    const check = () => {
      clearTimeout(timer)
      if (!appState.isActive()) return
      if (Date.now() >= dueAt) {
        dueAt = Date.now() + intervalMs
        run()
      }
      timer = setTimeout(check, dueAt - Date.now())
    }
    check()
    const unwatch = appState.watch(check)
    return () => {
      unwatch()
      clearTimeout(timer)
    }
  }, [intervalMs, isWanted])
}
