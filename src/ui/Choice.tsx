import { View } from 'react-native'
import { Text } from './Text'
import { TextType } from './TextType'
import { useClasses } from './theme/theme'
import { Touchable } from './Touchable'

type Props<Key extends string> = {
  /** What is chosen, for those who cannot see it. */
  label: string
  /** In their order, each with its title. */
  options: Record<Key, string>
  selected: Key
  onSelect: (key: Key) => void
}

/** Two or three options side by side, of which one holds. */
export function Choice<Key extends string>({ label, options, selected, onSelect }: Props<Key>) {
  const tw = useClasses()
  return (
    <View role="radiogroup" aria-label={label} style={tw('flex-row gap-2')}>
      {(Object.keys(options) as Key[]).map((key) => {
        const [surface, colour] = key === selected ? chosen : other
        return (
          <Touchable
            key={key}
            role="radio"
            aria-checked={key === selected}
            onPress={() => onSelect(key)}
            style={tw(`flex-1 h-10 px-2 rounded-lg items-center justify-center ${surface}`)}
          >
            <Text type={TextType.BodyMediumSemiBold} label={options[key]} numberOfLines={1} twClassName={colour} />
          </Touchable>
        )
      })}
    </View>
  )
}

const chosen = [
  'bg-bgInversePrimary dark:bg-bgDarkInversePrimary',
  'text-contentInversePrimary dark:text-contentDarkInversePrimary',
] as const
const other = ['bg-bgSecondary dark:bg-bgDarkSecondary', ''] as const
