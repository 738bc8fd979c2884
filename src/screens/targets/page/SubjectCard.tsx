import type { ReactNode } from 'react'
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { useClasses } from '@/ui/theme/theme'

/** A card on a tab of a token, address or entity page. */
export function SubjectCard({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  const tw = useClasses()
  return <View style={[tw('p-4 gap-3 rounded-xl bg-card'), style]}>{children}</View>
}
