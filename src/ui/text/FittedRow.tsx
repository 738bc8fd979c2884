import { type ReactNode, useState } from 'react'
import { type LayoutChangeEvent, Platform, View } from 'react-native'
import { LinearGradientLayerMask } from '@/ui/motion/LinearGradientLayerMask'
import { useTextScale } from './Text'

/** Of the usual size of text: smaller than this nobody reads it. */
const SMALLEST = 0.65
/** So much of the place is clear; then it begins to fade. */
const CLEAR = 0.9

/** Amounts in a row, which shrinks before one of them loses its unit. What is far too long fades out at its right end. */
export function FittedRow({ gap, children }: { gap: number; children: ReactNode }) {
  const [place, setPlace] = useState(0)
  const [length, setLength] = useState(0)
  const textScale = useTextScale()
  const scale = Math.min(1, Math.max(SMALLEST / textScale, (CLEAR * place) / (length || 1)))
  const into = (set: (width: number) => void) => (event: LayoutChangeEvent) => set(event.nativeEvent.layout.width)
  return (
    <LinearGradientLayerMask style={{ flex: 1 }}>
      <View onLayout={into(setPlace)} style={[{ flexDirection: 'row' }, unbounded]}>
        <View
          onLayout={into(setLength)}
          style={{ flexDirection: 'row', alignItems: 'center', gap, transform: [{ scale }], transformOrigin: 'left center' }}
        >
          {children}
        </View>
      </View>
    </LinearGradientLayerMask>
  )
}

/** On phones a row is as long as its content only where it could be scrolled. */
const unbounded = Platform.select({ web: {}, default: { overflow: 'scroll' } as const })
