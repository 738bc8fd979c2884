import { useEffect, useState } from 'react'
import { AccessibilityInfo, Animated } from 'react-native'
import type { LoopingProps } from './Looping.types'

const isReduced = AccessibilityInfo.isReduceMotionEnabled()

const steady = (share: number) => share
/** An easing that goes from 0 to 1 and back, so that each cycle fades out and in. */
const wave = (share: number) => (1 - Math.cos(2 * Math.PI * share)) / 2

/**
 * Uses React Native's own `Animated`, because the first screen already shows spinners and pulsing placeholders: loading
 * Reanimated for them would delay the start.
 */
export function Looping({ motion, style, ...props }: LoopingProps) {
  const [share] = useState(() => new Animated.Value(0))
  const [isTurning, setIsTurning] = useState(motion === 'turning')

  useEffect(() => {
    let isGone = false
    let loop: Animated.CompositeAnimation | undefined
    void isReduced.then((isCalm) => {
      if (isGone || (isCalm && motion === 'breathing')) return
      const turns = motion === 'turning' && !isCalm
      setIsTurning(turns)
      const timing = turns ? { duration: 500, easing: steady } : { duration: 2400, easing: wave }
      const iterations = motion === 'breathing' ? 20 : -1
      loop = Animated.loop(Animated.timing(share, { toValue: 1, useNativeDriver: true, ...timing }), { iterations })
      loop.start()
    })
    return () => {
      isGone = true
      loop?.stop()
    }
  }, [motion, share])

  const moved = isTurning
    ? { transform: [{ rotate: share.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] }) }] }
    : { opacity: share.interpolate({ inputRange: [0, 1], outputRange: [1, 0.5] }) }
  return <Animated.View {...props} style={[style, moved]} />
}
