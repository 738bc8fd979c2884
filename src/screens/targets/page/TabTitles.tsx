import { sum } from 'es-toolkit'
import { useEffect, useRef, useState } from 'react'
import { ScrollView, type ScrollViewInstance, StyleSheet, View } from 'react-native'
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

export const TITLES_HEIGHT = 41

export type TabTitle = {
  title: string
  /** The number of items in the tab, once that is known. */
  count?: number
}
type Props = {
  titles: TabTitle[]
  selected: number
  onSelect: (index: number) => void
  position: SharedValue<number>
}

/** The titles of the tabs, in a row that scrolls. The mark of the selected title follows the user's swipe. */
export function TabTitles({ titles, selected, onSelect, position }: Props) {
  const tw = useClasses()
  const row = useRef<ScrollViewInstance>(null)
  // The positions are calculated from the widths, because browsers call `onLayout` only when a size changes.
  const [widths, setWidths] = useState<Record<number, number>>({})
  const start = selected in widths ? sum(titles.slice(0, selected).map((_, index) => widths[index] ?? 0)) : undefined
  useEffect(() => {
    if (start !== undefined) row.current?.scrollTo({ x: start, animated: true })
  }, [start, widths])
  return (
    <View style={[tw('border-b border-line'), { height: TITLES_HEIGHT }]}>
      <ScrollView ref={row} horizontal role="tablist" showsHorizontalScrollIndicator={false} contentContainerStyle={tw('px-1')}>
        {titles.map(({ title, count }, index) => (
          <View
            key={title}
            onLayout={({ nativeEvent: { layout } }) => setWidths((others) => ({ ...others, [index]: layout.width }))}
          >
            <Title
              title={title}
              count={count}
              index={index}
              isSelected={index === selected}
              onPress={() => onSelect(index)}
              position={position}
            />
          </View>
        ))}
      </ScrollView>
    </View>
  )
}

type TitleProps = TabTitle & Pick<Props, 'position'> & { index: number; isSelected: boolean; onPress: () => void }

function Title({ title, count, index, isSelected, onPress, position }: TitleProps) {
  const tw = useClasses()
  const chosen = useAnimatedStyle(() => ({ opacity: Math.max(0, 1 - Math.abs(position.get() - index)) }))
  const text = (color: string) => <Text type={TextType.BodyMedium} label={title} numberOfLines={1} twClassName={color} />
  return (
    <Touchable
      role="tab"
      aria-selected={isSelected}
      hitSlop={0}
      onPress={onPress}
      style={tw('h-10 px-3 flex-row items-center justify-center gap-1 min-w-18 overflow-hidden')}
    >
      <View>
        {text('text-secondary')}
        <Animated.View aria-hidden style={[StyleSheet.absoluteFill, chosen]}>
          {text('text-primary')}
        </Animated.View>
      </View>
      {count === undefined ? null : (
        <View style={tw('h-4 min-w-4 px-1 items-center justify-center rounded-full bg-inverse')}>
          <Text label={String(count)} twClassName="text-inverse font-interExtraBold" style={{ fontSize: 10, lineHeight: 14 }} />
        </View>
      )}
      <Animated.View style={[tw('absolute w-12 h-2 -bottom-1 rounded-full bg-inverse'), chosen]} />
    </Touchable>
  )
}
