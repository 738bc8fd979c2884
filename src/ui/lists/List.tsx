// oxlint-disable-next-line no-restricted-imports -- All others import this file.
import { FlashList, type FlashListProps, type FlashListRef, useFlashListContext } from '@shopify/flash-list'
import type { Ref } from 'react'
import { type HostInstance, type LayoutChangeEvent, View, type ViewProps } from 'react-native'

/** All lists of many rows: only those near the screen are drawn. */
export const List = <Item,>(props: FlashListProps<Item> & { ref?: Ref<FlashListRef<Item>> }) => (
  <FlashList CellRendererComponent={Cell} {...props} />
)

type Props = ViewProps & { ref?: Ref<HostInstance>; index: number; onLayout: (event: LayoutChangeEvent) => void }

/**
 * UNTIL FlashList bears it: with fewer rows the list forgets the others as soon as it begins to draw. React may pause there, and
 * what one of those tells of its size then throws "index out of bounds, not enough layouts".
 */
function Cell({ index, onLayout, ...view }: Props) {
  const list = useFlashListContext()
  return <View {...view} onLayout={(event) => list?.getRef()?.getLayout(index) && onLayout(event)} />
}
