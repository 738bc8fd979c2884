import type { FlashListRef } from '@shopify/flash-list'
import { type RefObject, useEffect, useRef } from 'react'
import type { NativeScrollEvent, NativeSyntheticEvent } from 'react-native'
import { type SharedValue, withTiming } from 'react-native-reanimated'
import { useScreen } from '@/ui/theme/theme'

/** A list rests at its top or at least so far down. */
const STEP = 52
/** Without news for so long, a list has come to rest. Browsers tell neither when a drag begins nor when it ends. */
const REST_MS = 150

/** Folds the header away while a list is scrolled down, and brings it back where that began or further up. */
export function useFoldingScroll(folded: SharedValue<number>, list: RefObject<FlashListRef<any> | null>) {
  const { height } = useScreen()
  const scroll = useRef({ y: 0, from: 0, isHeld: false, isMoving: false, isFolded: false }).current
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])

  const begin = () => {
    scroll.from = scroll.y
    scroll.isMoving = true
  }
  const rest = () => {
    if (scroll.isHeld) return
    scroll.isMoving = false
    if (scroll.y > 0 && scroll.y < STEP) list.current?.scrollToOffset({ offset: scroll.isFolded ? STEP : 0, animated: true })
  }
  const awaitRest = () => {
    clearTimeout(timer.current)
    timer.current = setTimeout(rest, REST_MS)
  }

  return {
    onScrollBeginDrag: () => {
      begin()
      scroll.isHeld = true
    },
    onScrollEndDrag: () => {
      scroll.isHeld = false
      awaitRest()
    },
    onScroll: ({ nativeEvent: { contentOffset, contentSize } }: NativeSyntheticEvent<NativeScrollEvent>) => {
      if (!scroll.isMoving) begin()
      scroll.y = contentOffset.y
      // What fits on the screen without the header would be pulled up and down by it.
      const isFolded = contentSize.height > height && scroll.from >= 0 && scroll.y > scroll.from
      if (isFolded !== scroll.isFolded) folded.set(withTiming(isFolded ? 1 : 0))
      scroll.isFolded = isFolded
      awaitRest()
    },
  }
}
