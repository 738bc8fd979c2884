import MaskedView from '@react-native-masked-view/masked-view'
import { LinearGradient } from 'expo-linear-gradient'
import type { ComponentType, ReactElement, ReactNode } from 'react'
import { type StyleProp, StyleSheet, type ViewProps, type ViewStyle } from 'react-native'

// React's current types do not accept `MaskedView` as a component, because the library declares it in an old way.
const Masked = MaskedView as unknown as ComponentType<ViewProps & { maskElement: ReactElement }>

/** Fades out the right end of a row, which may be too long for its container. */
export function LinearGradientLayerMask({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  const mask = (
    <LinearGradient
      colors={['black', 'black', 'transparent']}
      locations={[0, 0.9, 0.99]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={StyleSheet.absoluteFill}
    />
  )
  return (
    <Masked maskElement={mask} style={style}>
      {children}
    </Masked>
  )
}
