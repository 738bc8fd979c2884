import { createContext, use } from 'react'
import type { ViewProps } from 'react-native'
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated'
import { useScreen } from '@/ui/theme/theme'
import { lookAt, looks } from './looks'

/** How far the slides have been moved, in points. */
export const Offset = createContext<SharedValue<number>>(null!)

type Props = ViewProps & {
  look: keyof typeof looks
  /** The page from which the look counts. */
  page?: number
}

/** A view that changes while the slides move, without a turn of React. */
export function Following({ look, page = 0, style, ...props }: Props) {
  const offset = use(Offset)
  const { width, height } = useScreen()
  const now = useAnimatedStyle(() => lookAt(looks[look], offset.get() / width - page, height))
  return <Animated.View {...props} style={[style, now]} />
}
