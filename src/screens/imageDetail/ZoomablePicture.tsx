import { Image } from 'expo-image'
import { useState } from 'react'
import {
  GestureDetector,
  GestureHandlerRootView,
  usePanGesture,
  usePinchGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler'
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { spoken } from '@/ui/spoken'
import { useScreen } from '@/ui/theme/theme'
import { closer, moved, type Place } from './place'

const whole: Place = { scale: 1, x: 0, y: 0 }

/** Two fingers or a double tap bring the picture closer, one finger moves it. */
export function ZoomablePicture({ uri }: { uri: string }) {
  const screen = useScreen()
  const [aspect, setAspect] = useState(2)
  const size = { width: screen.width, height: screen.width / aspect }
  const place = useSharedValue(whole)

  const pinch = usePinchGesture({
    onUpdate: ({ scaleChange, focalX, focalY }) =>
      place.set(closer(place.get(), scaleChange, { x: focalX, y: focalY }, size, screen)),
  })
  const pan = usePanGesture({
    onUpdate: ({ changeX, changeY }) => place.set(moved(place.get(), { x: changeX, y: changeY }, size, screen)),
  })
  const doubleTap = useTapGesture({
    numberOfTaps: 2,
    onActivate: ({ x, y }) =>
      place.set(withTiming(place.get().scale > 1 ? whole : closer(place.get(), 2.5, { x, y }, size, screen))),
  })
  const gesture = useSimultaneousGestures(pinch, pan, doubleTap)
  const placed = useAnimatedStyle(() => {
    const { scale, x, y } = place.get()
    return { transform: [{ translateX: x }, { translateY: y }, { scale }] }
  })

  return (
    <GestureHandlerRootView style={{ flex: 1 }}>
      <GestureDetector gesture={gesture}>
        <Animated.View style={{ flex: 1, justifyContent: 'center', overflow: 'hidden' }}>
          <Animated.View style={[size, placed]}>
            <Image
              source={uri}
              accessible
              accessibilityLabel={spoken('picture')}
              onLoad={({ source: { width, height } }) => height > 0 && setAspect(width / height)}
              style={{ flex: 1 }}
            />
          </Animated.View>
        </Animated.View>
      </GestureDetector>
    </GestureHandlerRootView>
  )
}
