import type { ReactNode } from 'react'
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

type Props = { children: ReactNode; style?: StyleProp<ViewStyle> }

/** A label and a value at opposite ends of a row. They wrap when they do not fit on one line. */
export const SpreadRow = ({ children, style }: Props) => <View style={[styles.line, style]}>{children}</View>

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', columnGap: 8 },
})
