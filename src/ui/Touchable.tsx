import { type ReactNode, useState } from 'react'
import {
  type LayoutChangeEvent,
  Platform,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native'

/** The smallest area that a finger meets for sure. */
const smallest = 44
const missing = (length: number) => Math.max(0, Math.ceil((smallest - length) / 2))

type Props = Omit<PressableProps, 'children' | 'hitSlop' | 'style'> & {
  /** How far the area that reacts goes beyond what is seen; without it, as far as a finger needs. */
  reach?: number
  /**
   * Phones make one element of a control and all that is in it. What holds other controls is therefore there for fingers
   * alone, and one of those in it does the same for everybody else.
   */
  isForFingers?: boolean
  style?: StyleProp<ViewStyle>
  children?: ReactNode
}

/** Whatever can be pressed. It fades under the finger, and small things react around themselves too. */
export function Touchable({ reach, isForFingers, style, children, ...props }: Props) {
  const [size, setSize] = useState({ width: smallest, height: smallest })
  const across = reach ?? missing(size.width)
  const down = reach ?? missing(size.height)
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
    if (missing(layout.width) !== across || missing(layout.height) !== down) setSize(layout)
  }

  return (
    <Pressable
      role="button"
      onLayout={reach === undefined ? measure : undefined}
      hitSlop={{ left: across, right: across, top: down, bottom: down }}
      {...(isForFingers && { accessible: false, tabIndex: -1 })}
      {...props}
      style={({ pressed }) => [styles.fading, style, pressed && styles.pressed]}
    >
      {children}
      {/* Browsers know no hitSlop. */}
      {Platform.OS === 'web' && across + down > 0 && (
        <View style={{ position: 'absolute', zIndex: -1, left: -across, right: -across, top: -down, bottom: -down }} />
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  pressed: { opacity: 0.6 },
  fading: Platform.select({ web: { transitionProperty: 'opacity', transitionDuration: '100ms' } as ViewStyle, default: {} }),
})
