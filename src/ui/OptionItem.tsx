import type { StyleProp, ViewStyle } from 'react-native'
import { SelectedDot } from './SelectedDot'
import { Text } from './Text'
import { TextType } from './TextType'
import { useClasses } from './theme/theme'
import { Touchable } from './Touchable'

type Props = { title: string; isSelected: boolean; onPress: () => void; style?: StyleProp<ViewStyle> }

/** One of several, of which one is chosen. They stand in a view with the role `radiogroup`. */
export function OptionItem({ title, isSelected, onPress, style }: Props) {
  const tw = useClasses()
  const look = isSelected
    ? 'bg-accentSecondary dark:bg-accentDarkSecondary border-accentPrimary'
    : 'bg-bgSecondary dark:bg-bgDarkSecondary border-transparent'
  return (
    <Touchable
      role="radio"
      aria-checked={isSelected}
      aria-label={title}
      onPress={onPress}
      style={[tw(`h-12 px-3 flex-row items-center justify-between gap-2 rounded-lg border ${look}`), style]}
    >
      <Text label={title} type={TextType.BodyLarge} numberOfLines={1} twClassName="shrink" />
      <SelectedDot selected={isSelected} />
    </Touchable>
  )
}
