import { useCallback } from 'react'
import { ScrollView, type ScrollViewInstance, type ScrollViewProps } from 'react-native'
import Animated, { useAnimatedRef, useScrollOffset } from 'react-native-reanimated'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { cardRows } from '@/ui/lists/cardRows'
import { PagedList, type PagedListProps } from '@/ui/lists/PagedList'
import { useTabPlace } from './tabPlace'

/** Shares the scroll offset with the page on the UI thread, so that the header follows without delay. */
function useScroll() {
  const { offset } = useTabPlace()
  const view = useAnimatedRef<ScrollViewInstance>()
  useScrollOffset(view, offset)
  return view
}

type Props<Item> = PagedListProps<Item> & {
  /** The height of a bar that the tab shows between the page's header and the list. */
  bar?: number
}

/** The list of a tab. Its first row starts below the page's header, which lies over the list. */
export function TabList<Item>({ bar = 0, ...props }: Props<Item>) {
  const view = useScroll()
  const renderScroller = useCallback(
    ({ ref, ...scroller }: ScrollViewProps & { ref?: React.Ref<ScrollViewInstance> }) => (
      <ScrollView
        {...scroller}
        ref={(instance) => {
          if (instance) view(instance)
          if (typeof ref === 'function') ref(instance)
          else if (ref) ref.current = instance
        }}
      />
    ),
    [view],
  )
  return (
    <PagedList
      showsVerticalScrollIndicator={false}
      {...props}
      covered={useTabPlace().room + bar}
      renderScrollComponent={renderScroller}
    />
  )
}

type CardProps<Item> = Pick<Props<Item>, 'data' | 'request' | 'keyOf' | 'renderItem' | 'header' | 'empty' | 'loading' | 'isWhole'>

/** A `TabList` whose rows form one card. */
export const TabCardList = <Item,>({ data, keyOf, renderItem, ...props }: CardProps<Item>) => (
  <TabList {...props} {...cardRows({ data, keyOf, renderItem })} contentContainerStyle={{ paddingTop: 12 }} />
)

/** A scrolling tab that is not a list. */
export function TabScroll({ children, ...props }: ScrollViewProps) {
  const { room } = useTabPlace()
  const { bottom } = useSafeAreaInsets()
  return (
    <Animated.ScrollView
      ref={useScroll()}
      showsVerticalScrollIndicator={false}
      {...props}
      contentContainerStyle={{ flexGrow: 1, gap: 12, padding: 16, paddingTop: room + 12, paddingBottom: 16 + bottom }}
    >
      {children}
    </Animated.ScrollView>
  )
}
