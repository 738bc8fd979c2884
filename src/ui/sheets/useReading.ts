import { useRef, useState } from 'react'
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent, ScrollViewInstance } from 'react-native'

/** In points, less than a line: if no more than this is out of sight, the text counts as read. */
const SLACK = 8
/** How much of the text stays in view when `readOn` scrolls, in points. */
const OVERLAP = 48
/** The minimum height of the view. In a smaller one, `readOn` would not get any further. The whole sheet scrolls instead. */
const MIN_HEIGHT = OVERLAP + SLACK

/**
 * For a ScrollView whose content the user must have seen to the end before they agree to it. Content that fits counts as read. If
 * it grows, the user must see the new end.
 */
export function useReading() {
  const view = useRef<ScrollViewInstance>(null)
  const [height, setHeight] = useState(0)
  const [length, setLength] = useState(0)
  const [furthest, setFurthest] = useState(0)
  const isMeasured = height > 0 && length > 0
  const read = Math.max(furthest, height)
  const isWhole = read > length - SLACK
  return {
    hasRead: isMeasured && isWhole,
    hasMore: isMeasured && !isWhole,
    readOn: () => view.current?.scrollTo({ y: read - OVERLAP }),
    scrolling: {
      ref: view,
      style: { flexGrow: 0, flexShrink: 1, minHeight: Math.min(length, MIN_HEIGHT) },
      scrollEventThrottle: 32,
      onLayout: ({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height),
      onContentSizeChange: (_: number, size: number) => setLength(size),
      onScroll({ nativeEvent: { contentOffset, layoutMeasurement, contentSize } }: NativeSyntheticEvent<NativeScrollEvent>) {
        const bottom = Math.min(contentOffset.y + layoutMeasurement.height, contentSize.height)
        setFurthest((before) => Math.max(before, bottom))
      },
    },
  }
}
