import type { DimensionValue, StyleProp, ViewStyle } from 'react-native'
import Animated, { useReducedMotion } from 'react-native-reanimated'
import { useClasses } from './theme/theme'

/** A grey bar where a text or picture will be. It breathes, and never vanishes. */
export function Bone({
  width,
  height = 20,
  style,
}: {
  width?: DimensionValue
  height?: DimensionValue
  style?: StyleProp<ViewStyle>
}) {
  const tw = useClasses()
  const breath = useReducedMotion() ? {} : breathing
  return <Animated.View style={[tw('rounded bg-bgSecondary dark:bg-bgDarkSecondary'), { width, height }, style, breath]} />
}

const breathing = {
  animationName: { to: { opacity: 0.5 } },
  animationDuration: '1200ms',
  animationTimingFunction: 'ease-in-out',
  animationDirection: 'alternate',
  animationIterationCount: 'infinite',
} as const
