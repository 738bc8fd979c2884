import { useEffect, useEffectEvent } from 'react'
import { isOver, OPEN_S } from '@/lib/openTime'
import { appState } from '@/platform/appState'

/** Calls when nobody has changed a secret for as long as a wallet stays open. Whoever is typing one loses nothing. */
export function useForgetting(secret: string, forget: () => void) {
  const lose = useEffectEvent(forget)
  useEffect(() => {
    if (!secret) return undefined
    const typedAt = Date.now()
    const timer = setTimeout(() => lose(), OPEN_S * 1000)
    // Behind the app timers stand still.
    const unwatch = appState.watch((isActive) => {
      if (isActive && isOver(typedAt)) lose()
    })
    return () => {
      clearTimeout(timer)
      unwatch()
    }
  }, [secret])
}
