import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated'
import { View } from 'react-native'
import { useClasses } from '@/ui/theme/theme'

/** How far down the page the reader is. */
export function ReadingProgress({ share }: { share: SharedValue<number> }) {
  const tw = useClasses()
  const style = useAnimatedStyle(() => ({ width: `${100 * share.get()}%` }))
  return (
    <View style={tw('h-0.5 bg-line')}>
      <Animated.View style={[tw('h-full bg-accentPrimary'), style]} />
    </View>
  )
}
