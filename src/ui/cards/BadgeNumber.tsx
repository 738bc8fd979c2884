import { type StyleProp, View, type ViewStyle } from 'react-native'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

const sizes = {
  small: { frame: 'h-4 min-w-[1rem] px-1', text: `${TextType.BodyXSmall} font-interExtraBold` },
  large: { frame: 'h-6 min-w-[1.5rem] px-2', text: TextType.BodyMediumBold },
}

type Props = {
  /** Nothing is drawn for none. */
  number?: number
  most?: number
  size?: keyof typeof sizes
  /** Often places it over the corner of an icon. */
  style?: StyleProp<ViewStyle>
}

/** What is more than `most` reads as "9+". */
export const badgeText = (number: number, most = 9) => (number > most ? `${most}+` : String(number))

/** How many are new. */
export function BadgeNumber({ number, most, size = 'large', style }: Props) {
  const tw = useClasses()
  if (!number) return null
  return (
    <View style={[tw(`items-center justify-center rounded-full bg-negativePrimary ${sizes[size].frame}`), style]}>
      <Text label={badgeText(number, most)} twClassName={`${sizes[size].text} text-alwaysLightPrimary`} />
    </View>
  )
}
