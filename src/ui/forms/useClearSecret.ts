import { useEffect, useEffectEvent } from 'react'
import { isAutoLockDue, AUTO_LOCK_S } from '@/lib/openTime'
import { appState } from '@/platform/appState'

/** Calls `clear` when the user has not edited a secret for `AUTO_LOCK_S`, the time after which the wallet locks. */
export function useClearSecret(secret: string, clear: () => void) {
  const clearSecret = useEffectEvent(clear)
  useEffect(() => {
    if (!secret) return undefined
    const typedAt = Date.now()
    const timer = setTimeout(() => clearSecret(), AUTO_LOCK_S * 1000)
    // Timers do not run while the app is in the background, so the time is checked when it comes back.
    const unwatch = appState.watch((isActive) => {
      if (isActive && isAutoLockDue(typedAt)) clearSecret()
    })
    return () => {
      clearTimeout(timer)
      unwatch()
    }
  }, [secret])
}
