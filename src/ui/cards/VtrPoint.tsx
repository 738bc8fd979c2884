import { type StyleProp, View, type ViewStyle } from 'react-native'
import { formatNumberWithCommas } from '@/i18n/numbers'
import { Icon } from '@/ui/icons/Icon'
import { Spinner } from '@/ui/motion/Spinner'
import { Text } from '@/ui/text/Text'
import type { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

type Props = {
  /** Undefined while it loads (shown as a spinner), null if it is unknown (shown as a dash). */
  numberOfPoint?: number | string | null
  pointTextStyle?: (typeof TextType)[keyof typeof TextType]
  iconSize?: number
  prefix?: string
  twText?: string
  style?: StyleProp<ViewStyle>
}

/** A number of points with the coin icon. */
export function VtrPoint({ numberOfPoint, pointTextStyle, iconSize = 16, prefix = '', twText, style }: Props) {
  const tw = useClasses()
  return (
    <View style={[tw('flex-row items-center gap-[5px]'), style]}>
      {numberOfPoint === undefined ? (
        <Spinner size={iconSize} />
      ) : (
        <Text type={pointTextStyle} twClassName={`shrink ${twText ?? ''}`} numberOfLines={1} adjustsFontSizeToFit>
          {numberOfPoint === null ? '-' : prefix + formatNumberWithCommas(Number(numberOfPoint))}
        </Text>
      )}
      <Icon name="IconFullColorVTRPoint" size={iconSize} />
    </View>
  )
}
