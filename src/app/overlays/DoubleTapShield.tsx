import { useEffect, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { navigationRef } from '@/ui/navigation'
import { DOUBLE_TAP_MS } from '@/ui/press/useHasBeenSeen'

/**
 * Takes the second tap of a double tap, which would land on the page that the first one has brought to the front: only iOS
 * takes no touches while a page comes.
 */
export function DoubleTapShield() {
  const [isUp, setIsUp] = useState(false)
  useEffect(() => {
    const inFront = () => navigationRef.getRootState()?.routes.at(-1)?.key
    let last = inFront()
    let timer: ReturnType<typeof setTimeout>
    const unwatch = navigationRef.addListener('state', () => {
      if (inFront() === last) return // A tab answers at once.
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
