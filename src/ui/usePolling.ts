import { useEffect, useEffectEvent } from 'react'

/** Does something at every interval while `isWanted`, for the first time after one interval. It does not wait for what the last turn began. */
export function usePolling(work: () => void, intervalMs: number, isWanted = true) {
  const turn = useEffectEvent(work)
  useEffect(() => {
    if (!isWanted) return
    const timer = setInterval(() => turn(), intervalMs)
    return () => clearInterval(timer)
  }, [intervalMs, isWanted])
}
