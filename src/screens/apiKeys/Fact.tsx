import { Platform, View } from 'react-native'
import { formatDateTime } from '@/i18n/dates'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

/** On Android the day alone; "_" where no time is known. */
export const timeOf = (seconds: number) =>
  formatDateTime(seconds || undefined, Platform.OS === 'android' ? 'MMM d, y' : undefined)

/** What it is, and how much. `isCut` keeps what nobody reads to its end on one line. */
export function Fact({ label, value, isCut }: { label: string; value: string; isCut?: boolean }) {
  const tw = useClasses()
  return (
    // A long value gets a line of its own, so that no number breaks.
    <View style={[tw('flex-row'), { columnGap: 12, flexWrap: isCut ? 'nowrap' : 'wrap' }]}>
      <Text label={label} twClassName="text-secondary" style={{ maxWidth: '66%' }} />
      <Text
        type={TextType.BodyMediumSemiBold}
        label={value}
        numberOfLines={isCut ? 1 : undefined}
        twClassName={`text-right ${isCut ? 'flex-1' : 'grow shrink'}`}
        style={{ minWidth: 0 }} // In a browser a long word would not be broken.
      />
    </View>
  )
}
