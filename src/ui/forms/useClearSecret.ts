import { useEffect, useEffectEvent } from 'react'
import { isAutoLockDue, AUTO_LOCK_S } from '@/lib/openTime'
import { appState } from '@/platform/appState'

/** Calls `clear` when a secret has not been edited for as long as a wallet stays unlocked. */
export function useClearSecret(secret: string, clear: () => void) {
  const clearSecret = useEffectEvent(clear)
  useEffect(() => {
    if (!secret) return undefined
    const typedAt = Date.now()
    const timer = setTimeout(() => clearSecret(), AUTO_LOCK_S * 1000)
    // Timers do not run while the app is in the background.
    const unwatch = appState.watch((isActive) => {
      if (isActive && isAutoLockDue(typedAt)) clearSecret()
    })
    return () => {
      clearTimeout(timer)
      unwatch()
    }
  }, [secret])
}
