import { Image } from 'expo-image'
import { type Ref, useImperativeHandle, useState } from 'react'
import {
  GestureDetector,
  GestureHandlerRootView,
  usePanGesture,
  usePinchGesture,
  useSimultaneousGestures,
  useTapGesture,
} from 'react-native-gesture-handler'
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated'
import { strings } from '@/i18n/strings'
import type { Part } from '@/platform/photos.types'
import { useScreen } from '@/ui/theme/theme'
import { closer, moved, partIn, type Place } from './place'

const whole: Place = { scale: 1, x: 0, y: 0 }

export type ZoomControl = {
  /** What of the picture stands in the square; nothing until it is there. */
  partInSquare: () => Part | undefined
}
type Props = {
  uri: string
  /** The side of a square that the picture always fills. It stands then in a room as wide and as high as the screen is wide. */
  square?: number
  /** The picture cannot be had. */
  onError?: () => void
  ref?: Ref<ZoomControl>
}

/** Two fingers or a double tap bring the picture closer, one finger moves it. */
export function ZoomablePicture({ uri, square, onError, ref }: Props) {
  const screen = useScreen()
  const [aspect, setAspect] = useState<number>()
  const place = useSharedValue(whole)
  const room = square ? { width: screen.width, height: screen.width } : screen
  const frame = square ? { width: square, height: square } : screen
  const shape = aspect ?? 2
  const width = square ? square * Math.max(1, shape) : screen.width
  const size = { width, height: width / shape }
  const largest = square ? 3 : 5
  const zoom = (factor: number, at: { x: number; y: number }) => {
    'worklet'
    return closer(place.get(), factor, { x: at.x - room.width / 2, y: at.y - room.height / 2 }, size, frame, largest)
  }
  useImperativeHandle(ref, () => ({ partInSquare: () => (aspect ? partIn(place.get(), size, frame) : undefined) }))

  const enabled = aspect !== undefined // How far the picture can be moved depends on its shape.
  const pinch = usePinchGesture({
    enabled,
    onUpdate: ({ scaleChange, focalX, focalY }) => place.set(zoom(scaleChange, { x: focalX, y: focalY })),
  })
  const pan = usePanGesture({
    enabled,
    onUpdate: ({ changeX, changeY }) => place.set(moved(place.get(), { x: changeX, y: changeY }, size, frame)),
  })
  const doubleTap = useTapGesture({
    enabled,
    numberOfTaps: 2,
    onActivate: (at) => place.set(withTiming(place.get().scale > 1 ? whole : zoom(2.5, at))),
  })
  const gesture = useSimultaneousGestures(pinch, pan, doubleTap)
  const placed = useAnimatedStyle(() => {
    const { scale, x, y } = place.get()
    return { transform: [{ translateX: x }, { translateY: y }, { scale }] }
  })

  return (
    <GestureHandlerRootView style={{ flex: 1 }}>
      <GestureDetector gesture={gesture}>
        <Animated.View style={{ flex: 1, justifyContent: 'center', alignItems: 'center', overflow: 'hidden' }}>
          <Animated.View style={[size, placed]}>
            <Image
              source={uri}
              accessible
              accessibilityLabel={strings('spoken.picture')}
              onLoad={({ source: { width, height } }) => height > 0 && setAspect(width / height)}
              onError={onError}
              style={{ flex: 1, pointerEvents: 'none' }} // Or a browser drags the picture away.
            />
          </Animated.View>
        </Animated.View>
      </GestureDetector>
    </GestureHandlerRootView>
  )
}
