import type { ReactNode } from 'react'
import { View } from 'react-native'
import { DashedDivider } from '@/ui/cards/Divider'
import { useClasses } from '@/ui/theme/theme'
import type { PagedListProps } from './PagedList'

type Rows<Item> = Pick<PagedListProps<Item>, 'data' | 'keyOf' | 'renderItem'>
type Position = { isFirst: boolean; isLast: boolean }

/**
 * Makes all rows look like one card: `<PagedList {...cardRows({ data, keyOf, renderItem })} />`. The title goes above the first
 * row.
 */
export const cardRows = <Item,>({ data, keyOf, renderItem }: Rows<Item>, title?: ReactNode) => ({
  data: data.map((item, index) => ({ item, isFirst: index === 0, isLast: index === data.length - 1 })),
  keyOf: ({ item }: { item: Item }) => keyOf(item),
  renderItem: ({ item, ...position }: Position & { item: Item }) => (
    <CardRow {...position} title={title}>
      {renderItem(item)}
    </CardRow>
  ),
})

function CardRow({ isFirst, isLast, title, children }: Position & { title: ReactNode; children: ReactNode }) {
  const tw = useClasses()
  return (
    <View style={tw(`mx-4 bg-card ${isFirst ? 'rounded-t-xl' : ''} ${isLast ? 'rounded-b-xl' : ''}`)}>
      {isFirst ? title : <DashedDivider style={tw('w-auto mx-4')} />}
      {children}
    </View>
  )
}
