import type { ReactNode } from 'react'
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

type Style = StyleProp<ViewStyle>

export function Card({ style, children }: { style?: Style; children: ReactNode }) {
  const tw = useClasses()
  return <View style={[tw('p-4 rounded-xl bg-card'), style]}>{children}</View>
}

/** A heading for what is below it. */
export const Label = ({ text, style }: { text: string; style?: Style }) => (
  <View style={style}>
    <Text role="heading" type={TextType.BodyMedium} label={text} twClassName="text-secondary" />
  </View>
)
