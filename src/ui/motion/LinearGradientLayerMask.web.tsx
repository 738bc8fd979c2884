import type { ReactNode } from 'react'
import { type StyleProp, View, type ViewStyle } from 'react-native'

const fading = { maskImage: 'linear-gradient(to right, black 90%, transparent 99%)' } as ViewStyle

export const LinearGradientLayerMask = ({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) => (
  <View style={[fading, style]}>{children}</View>
)
