import { type StyleProp, View, type ViewStyle } from 'react-native'
import { AppColors } from '@/ui/theme/palette'
import { Touchable } from '@/ui/press/Touchable'

type Props = {
  color: string
  /** The circle is twice as wide. */
  diameter: number
  /** Room for a ring, which shows around the chosen colour. */
  hasBorder?: boolean
  selected?: boolean
  onPress?: () => void
  /** The colour in words, for a choice of colours. */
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
