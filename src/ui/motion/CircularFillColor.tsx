import { type StyleProp, View, type ViewStyle } from 'react-native'
import { AppColors } from '@/ui/theme/palette'
import { Touchable } from '@/ui/press/Touchable'

type Props = {
  color: string
  /** The radius, in spite of the name: the circle is twice as wide. */
  diameter: number
  /** Reserves space for a ring, which is visible when `selected`. */
  hasBorder?: boolean
  selected?: boolean
  onPress?: () => void
  /** The name of the colour, for screen readers. */
  label?: string
  style?: StyleProp<ViewStyle>
}

export function CircularFillColor({ color, diameter, hasBorder, selected = false, onPress, label = color, style }: Props) {
  const room = hasBorder ? 2 : 0
  const disc: ViewStyle = {
    width: 2 * diameter,
    height: 2 * diameter,
    margin: room,
    borderRadius: diameter,
    backgroundColor: color,
  }
  return (
    <View
      style={[{ borderRadius: 9999, borderWidth: room, borderColor: selected ? AppColors.accentPrimary : 'transparent' }, style]}
    >
      {onPress ? (
        <Touchable role="radio" aria-checked={selected} aria-label={label} onPress={onPress} style={disc} />
      ) : (
        <View style={disc} />
      )}
    </View>
  )
}
