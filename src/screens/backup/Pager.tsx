import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react'
import { ScrollView, type ScrollViewInstance, View } from 'react-native'
import { useReducedMotion } from 'react-native-reanimated'
import { beneath } from '@/ui/sheets/useTurn'
import { useScreen } from '@/ui/theme/theme'

export type PagerControl = { show: (page: number) => void }
type Props = {
  ref: Ref<PagerControl>
  canSwipe: boolean
  /** Whenever another page has come to the front, by a swipe too. */
  onShown: (page: number) => void
  children: ReactNode[]
}

/** Pages side by side, of which one is seen. */
export function Pager({ ref, canSwipe, onShown, children }: Props) {
  const { width } = useScreen()
  const [height, setHeight] = useState<number>()
  const view = useRef<ScrollViewInstance>(null)
  const isStill = useReducedMotion()
  const [shown, setShown] = useState(0)
  useImperativeHandle(ref, () => ({ show: (page) => view.current?.scrollTo({ x: page * width, animated: !isStill }) }))

  const look = (x: number) => {
    const page = Math.round(x / width)
    if (page === shown) return
    setShown(page)
    onShown(page)
  }
  return (
    <ScrollView
      ref={view}
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      horizontal
      pagingEnabled
      scrollEnabled={canSwipe}
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      onScroll={({ nativeEvent }) => look(nativeEvent.contentOffset.x)}
    >
      {children.map((page, index) => (
        <View key={index} style={{ width, height }} {...beneath(index !== shown)}>
          {page}
        </View>
      ))}
    </ScrollView>
  )
}
