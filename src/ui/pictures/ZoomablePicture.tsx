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
import { zoomedBy, movedBy, visiblePart, type Transform } from './zoom'

const whole: Transform = { scale: 1, x: 0, y: 0 }

export type ZoomControl = {
  /** For cropping: the part of the picture inside `square`. Undefined until the picture has loaded. */
  partInSquare: () => Part | undefined
}
type Props = {
  uri: string
  /**
   * For cropping: the side of a square that the picture always fills, in points. The view is then as wide and as high as the
   * screen is wide.
   */
  square?: number
  onError?: () => void
  ref?: Ref<ZoomControl>
}

/** The user zooms with two fingers or a double tap, and moves the picture with one finger. */
export function ZoomablePicture({ uri, square, onError, ref }: Props) {
  const screen = useScreen()
  const [aspect, setAspect] = useState<number>()
  const transform = useSharedValue(whole)
  const room = square ? { width: screen.width, height: screen.width } : screen
  const frame = square ? { width: square, height: square } : screen
  const shape = aspect ?? 2
  const width = square ? square * Math.max(1, shape) : screen.width
  const size = { width, height: width / shape }
  const largest = square ? 3 : 5
  const zoom = (factor: number, at: { x: number; y: number }) => {
    'worklet'
    return zoomedBy(transform.get(), factor, { x: at.x - room.width / 2, y: at.y - room.height / 2 }, size, frame, largest)
  }
  useImperativeHandle(ref, () => ({ partInSquare: () => (aspect ? visiblePart(transform.get(), size, frame) : undefined) }))

  // How far the picture can be moved depends on its proportions, which are known once it has loaded.
  const enabled = aspect !== undefined
  const pinch = usePinchGesture({
    enabled,
    onUpdate: ({ scaleChange, focalX, focalY }) => transform.set(zoom(scaleChange, { x: focalX, y: focalY })),
  })
  const pan = usePanGesture({
    enabled,
    onUpdate: ({ changeX, changeY }) => transform.set(movedBy(transform.get(), { x: changeX, y: changeY }, size, frame)),
  })
  const doubleTap = useTapGesture({
    enabled,
    numberOfTaps: 2,
    onActivate: (at) => transform.set(withTiming(transform.get().scale > 1 ? whole : zoom(2.5, at))),
  })
  const gesture = useSimultaneousGestures(pinch, pan, doubleTap)
  const placed = useAnimatedStyle(() => {
    const { scale, x, y } = transform.get()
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
              style={{ flex: 1, pointerEvents: 'none' }} // Otherwise a browser starts to drag the picture as a file.
            />
          </Animated.View>
        </Animated.View>
      </GestureDetector>
    </GestureHandlerRootView>
  )
}
