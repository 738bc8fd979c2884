import { type ReactNode, useState } from 'react'
import { type LayoutChangeEvent, Platform, View } from 'react-native'
import { LinearGradientLayerMask } from '@/ui/motion/LinearGradientLayerMask'
import { useTextScale } from './Text'

/** Text below this share of its normal size is not readable. */
const MIN_SCALE = 0.65
/** The row shrinks to this share of the width, because the mask fades out the rest. */
const VISIBLE_SHARE = 0.9

/**
 * A row of amounts that shrinks to its width, so that no amount loses its unit. If it is still too long, its right end fades out.
 */
export function FittedRow({ gap, children }: { gap: number; children: ReactNode }) {
  const [width, setWidth] = useState(0)
  const [contentWidth, setContentWidth] = useState(0)
  const textScale = useTextScale()
  const scale = Math.min(1, Math.max(MIN_SCALE / textScale, (VISIBLE_SHARE * width) / (contentWidth || 1)))
  const into = (set: (width: number) => void) => (event: LayoutChangeEvent) => set(event.nativeEvent.layout.width)
  return (
    <LinearGradientLayerMask style={{ flex: 1 }}>
      <View onLayout={into(setWidth)} style={[{ flexDirection: 'row' }, unbounded]}>
        <View
          onLayout={into(setContentWidth)}
          style={{ flexDirection: 'row', alignItems: 'center', gap, transform: [{ scale }], transformOrigin: 'left center' }}
        >
          {children}
        </View>
      </View>
    </LinearGradientLayerMask>
  )
}

/** On phones, a row takes the full length of its content only in a view with `overflow: 'scroll'`. */
const unbounded = Platform.select({ web: {}, default: { overflow: 'scroll' } as const })
