import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { navigationRef } from '@/ui/navigation'
import { DOUBLE_TAP_MS } from '@/ui/press/useHasBeenSeen'

/**
 * Catches the second tap of a double tap, which would otherwise hit the page that the first tap has opened. Only iOS ignores
 * taps during the transition.
 */
export function DoubleTapShield() {
  const [isUp, setIsUp] = useState(false)
  useEffect(() => {
    const inFront = () => navigationRef.getRootState()?.routes.at(-1)?.key
    let last = inFront()
    let timer: ReturnType<typeof setTimeout>
    const unwatch = navigationRef.addListener('state', () => {
      if (inFront() === last) return // After a change of tabs, the next tap must work at once.
      last = inFront()
      clearTimeout(timer)
      timer = setTimeout(() => setIsUp(false), DOUBLE_TAP_MS)
      setIsUp(true)
    })
    return () => {
      unwatch()
      clearTimeout(timer)
    }
  }, [])
  return isUp && <View style={StyleSheet.absoluteFill} />
}
