import type { ReactNode } from 'react'
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated'

type Props = {
  /** From 0, fully visible, to 1, folded away. */
  folded: SharedValue<number>
  height: number
  children: ReactNode
}

/** A part of a header that folds away to make room for the list. */
export function Folding({ folded, height, children }: Props) {
  const style = useAnimatedStyle(() => ({ height: height * (1 - folded.get()), opacity: 1 - folded.get() }))
  return <Animated.View style={[{ overflow: 'hidden' }, style]}>{children}</Animated.View>
}
