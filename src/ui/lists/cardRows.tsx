import type { ReactNode } from 'react'
import { View } from 'react-native'
import { DashedDivider } from '@/ui/cards/Divider'
import { useClasses } from '@/ui/theme/theme'
import type { PagedListProps } from './PagedList'

type Rows<Item> = Pick<PagedListProps<Item>, 'data' | 'keyOf' | 'renderItem'>
type Place = { isFirst: boolean; isLast: boolean }

/** Makes one card of all rows: `<PagedList {...cardRows({ data, keyOf, renderItem })} />`. A title stands above the first. */
export const cardRows = <Item,>({ data, keyOf, renderItem }: Rows<Item>, title?: ReactNode) => ({
  data: data.map((item, place) => ({ item, isFirst: place === 0, isLast: place === data.length - 1 })),
  keyOf: ({ item }: { item: Item }) => keyOf(item),
  renderItem: ({ item, ...place }: Place & { item: Item }) => (
    <CardRow {...place} title={title}>
      {renderItem(item)}
    </CardRow>
  ),
})

function CardRow({ isFirst, isLast, title, children }: Place & { title: ReactNode; children: ReactNode }) {
  const tw = useClasses()
  return (
    <View style={tw(`mx-4 bg-card ${isFirst ? 'rounded-t-xl' : ''} ${isLast ? 'rounded-b-xl' : ''}`)}>
      {isFirst ? title : <DashedDivider style={tw('w-auto mx-4')} />}
      {children}
    </View>
  )
}
