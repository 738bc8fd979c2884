import type { FlashListRef } from '@shopify/flash-list'
import { type RefObject, useRef } from 'react'
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native'
import { type SharedValue, withTiming } from 'react-native-reanimated'
import { useScreen } from '@/ui/theme/theme'
import { useScrollRest } from './useScrollRest'

/**
 * Folds the header away while a list is scrolled down, and brings it back where that began or further up. The list rests at its
 * top or at least so far down as `step` says.
 */
export function useFoldingScroll(folded: SharedValue<number>, list: RefObject<FlashListRef<any> | null>, step = 52) {
  const { height } = useScreen()
  const isFolded = useRef(false)
  const { hold, release, move } = useScrollRest((offset) => {
    if (offset > 0 && offset < step) list.current?.scrollToOffset({ offset: isFolded.current ? step : 0, animated: true })
  })

  return {
    onScrollBeginDrag: hold,
    onScrollEndDrag: release,
    onScroll: ({ nativeEvent: { contentOffset, contentSize } }: NativeSyntheticEvent<NativeScrollEvent>) => {
      const from = move(contentOffset.y)
      // What fits on the screen without the header would be pulled up and down by it.
      const isFolding = contentSize.height > height && from >= 0 && contentOffset.y > from
      if (isFolding !== isFolded.current) folded.set(withTiming(isFolding ? 1 : 0))
      isFolded.current = isFolding
    },
  }
}
