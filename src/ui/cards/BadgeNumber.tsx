import { type StyleProp, View, type ViewStyle } from 'react-native'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

const sizes = {
  small: { frame: 'h-4 min-w-[1rem] px-1', text: `${TextType.BodyXSmall} font-interExtraBold` },
  large: { frame: 'h-6 min-w-[1.5rem] px-2', text: TextType.BodyMediumBold },
}

type Props = {
  /** No badge is shown for 0. */
  number?: number
  most?: number
  size?: keyof typeof sizes
  /** Can place the badge over the corner of an icon. */
  style?: StyleProp<ViewStyle>
}

/** Numbers above `most` are shown as "9+". */
export const badgeText = (number: number, most = 9) => (number > most ? `${most}+` : String(number))

/** A red badge with the number of new items. */
export function BadgeNumber({ number, most, size = 'large', style }: Props) {
  const tw = useClasses()
  if (!number) return null
  return (
    <View style={[tw(`items-center justify-center rounded-full bg-negativePrimary ${sizes[size].frame}`), style]}>
      <Text label={badgeText(number, most)} twClassName={`${sizes[size].text} text-alwaysLightPrimary`} />
    </View>
  )
}
