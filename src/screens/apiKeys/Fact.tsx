import { Platform, View } from 'react-native'
import { formatDateTime } from '@/i18n/dates'
import { Text } from '@/ui/Text'
import { TextType } from '@/ui/TextType'
import { useClasses } from '@/ui/theme/theme'

/** On Android the day alone. */
export const timeOf = (seconds: number) => formatDateTime(seconds, Platform.OS === 'android' ? 'MMM d, y' : undefined)

/** One line: what it is, and how much. */
export function Fact({ label, value }: { label: string; value: string }) {
  const tw = useClasses()
  return (
    <View style={tw('flex-row gap-3')}>
      <Text label={label} twClassName="text-contentSecondary dark:text-contentDarkSecondary" style={{ maxWidth: '66%' }} />
      <Text type={TextType.BodyMediumSemiBold} label={value} numberOfLines={1} twClassName="flex-1 text-right" />
    </View>
  )
}
