import type { ReactNode } from 'react'
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { useHasBeenSeen } from './useHasBeenSeen'

/** For buttons that pay or remove, and come where others were: whoever pressed "Next" or "Save" twice has agreed to nothing. */
export const Unhurried = ({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) => (
  <View pointerEvents={useHasBeenSeen() ? 'auto' : 'box-only'} style={style}>
    {children}
  </View>
)
