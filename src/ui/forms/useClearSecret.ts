import { useEffect, useEffectEvent } from 'react'
import { isOver, OPEN_S } from '@/lib/openTime'
import { appState } from '@/platform/appState'

/** Calls `clear` when a secret has not been edited for as long as a wallet stays unlocked. */
export function useClearSecret(secret: string, clear: () => void) {
  const clearSecret = useEffectEvent(clear)
  useEffect(() => {
    if (!secret) return undefined
    const typedAt = Date.now()
    const timer = setTimeout(() => clearSecret(), OPEN_S * 1000)
    // Timers do not run while the app is in the background.
    const unwatch = appState.watch((isActive) => {
      if (isActive && isOver(typedAt)) clearSecret()
    })
    return () => {
      clearTimeout(timer)
      unwatch()
    }
  }, [secret])
}
