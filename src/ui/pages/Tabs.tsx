import { View } from 'react-native'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

type Props<Key extends string> = {
  /** The title of each tab, in display order. */
  tabs: Record<Key, string>
  selected: Key
  onSelect: (key: Key) => void
  /** For tabs within one subject: the line under the selected title is shorter and has the colour of the text. */
  isQuiet?: boolean
}

/** A row of tabs of equal width, one of them selected. */
export function Tabs<Key extends string>({ tabs, selected, onSelect, isQuiet }: Props<Key>) {
  const tw = useClasses()
  const [mark, width] = isQuiet ? ['bg-inverse', 48] : ['bg-accentPrimary', 98]
  return (
    <View role="tablist" style={tw('flex-row border-b border-line')}>
      {(Object.keys(tabs) as Key[]).map((key) => {
        const isSelected = key === selected
        const color = isSelected ? 'text-primary' : 'text-secondary'
        return (
          <Touchable
            key={key}
            role="tab"
            aria-selected={isSelected}
            onPress={() => onSelect(key)}
            style={tw('flex-1 h-10 items-center justify-center')}
          >
            <Text
              type={TextType.BodyLarge}
              label={tabs[key]}
              numberOfLines={1}
              adjustsFontSizeToFit
              minimumFontScale={0.75}
              twClassName={color}
            />
            {isSelected && (
              <View
                style={[tw(`absolute bottom-0 ${mark}`), { width, height: 4, borderTopLeftRadius: 4, borderTopRightRadius: 4 }]}
              />
            )}
          </Touchable>
        )
      })}
    </View>
  )
}
