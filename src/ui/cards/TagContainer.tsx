import { type StyleProp, View, type ViewStyle } from 'react-native'
import { Icon, type IconName } from '@/ui/icons/Icon'
import { AppColors } from '@/ui/theme/palette'
import { useClasses } from '@/ui/theme/theme'

/** The back end stores the colours of labels and entities as "color_#F5222D". */
export const removeColorIconPrefix = (color?: string) => color?.replace('color_', '')

type Props = {
  icon: IconName
  /** With or without the prefix "color_". */
  iconColor?: string
  iconSize?: number
  /** The style of the circle. It must set the size, by padding or by width and height. */
  style?: StyleProp<ViewStyle>
}

/** A coloured circle with the icon of a label or an entity. */
export function TagContainer({ icon, iconColor, iconSize = 20, style }: Props) {
  const tw = useClasses()
  return (
    <View style={[tw('rounded-full items-center justify-center'), { backgroundColor: removeColorIconPrefix(iconColor) }, style]}>
      <Icon name={icon} size={iconSize} color={AppColors.white} />
    </View>
  )
}
