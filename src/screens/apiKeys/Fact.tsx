import { Platform, View } from 'react-native'
import { formatDateTime } from '@/i18n/dates'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

/** Formats Unix seconds: on Android the date alone, and "_" if the time is unknown. */
export const timeOf = (seconds: number) =>
  formatDateTime(seconds || undefined, Platform.OS === 'android' ? 'MMM d, y' : undefined)

/** A label and its value. `isCut` truncates a long value to one line. */
export function Fact({ label, value, isCut }: { label: string; value: string; isCut?: boolean }) {
  const tw = useClasses()
  return (
    // A long value wraps to a line of its own, so that numbers are not broken.
    <View style={[tw('flex-row'), { columnGap: 12, flexWrap: isCut ? 'nowrap' : 'wrap' }]}>
      <Text label={label} twClassName="text-secondary" style={{ maxWidth: '66%' }} />
      <Text
        type={TextType.BodyMediumSemiBold}
        label={value}
        numberOfLines={isCut ? 1 : undefined}
        twClassName={`text-right ${isCut ? 'flex-1' : 'grow shrink'}`}
        style={{ minWidth: 0 }} // Lets browsers make the value narrower than its longest word.
      />
    </View>
  )
}
