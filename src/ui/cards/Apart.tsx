import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

type Props = { children: ReactNode; style?: StyleProp<ViewStyle> }

/** What something is, and at the other end how much. Where the two have no room side by side, they take two lines. */
export const Apart = ({ children, style }: Props) => <View style={[styles.line, style]}>{children}</View>

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', columnGap: 8 },
})
