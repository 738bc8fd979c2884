import type { ReactNode } from 'react'
import { View } from 'react-native'
import { Text } from '@/ui/Text'
import { TextType } from '@/ui/TextType'
import { useClasses } from '@/ui/theme/theme'

/** Heads a card of rows. */
export function CardTitle({ title, children }: { title: string; children?: ReactNode }) {
  const tw = useClasses()
  return (
    <View style={[tw('px-4 pt-3 flex-row flex-wrap items-center justify-between'), { minHeight: 44, columnGap: 8 }]}>
      <Text role="heading" type={TextType.HeadingMedium} label={title} numberOfLines={1} twClassName="shrink" />
      {children}
    </View>
  )
}
