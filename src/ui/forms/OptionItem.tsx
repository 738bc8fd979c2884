import type { ReactNode } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'
import { Icon, type IconName } from '@/ui/icons/Icon'
import { SelectedDot } from './SelectedDot'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

type Props = {
  icon?: IconName
  /** Shown in place of an icon. */
  picture?: ReactNode
  title: string
  isSelected: boolean
  onPress: () => void
  style?: StyleProp<ViewStyle>
}

/** One option of several, for a single choice. Put them in a view with the role `radiogroup`. */
export function OptionItem({ icon, picture, title, isSelected, onPress, style }: Props) {
  const tw = useClasses()
  const { iconSecondary } = useAppColor()
  const look = isSelected ? 'bg-accentSoft border-accentPrimary' : 'bg-quiet border-transparent'
  return (
    <Touchable
      role="radio"
      aria-checked={isSelected}
      aria-label={title}
      onPress={onPress}
      style={[tw(`min-h-12 px-3 py-2 flex-row items-center gap-2 rounded-lg border ${look}`), style]}
    >
      {icon && <Icon name={icon} color={iconSecondary} />}
      {picture}
      <Text label={title} type={TextType.BodyLarge} twClassName="flex-1" />
      <SelectedDot selected={isSelected} />
    </Touchable>
  )
}
