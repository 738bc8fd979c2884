import { useRef, useState } from 'react'
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent, ScrollViewInstance } from 'react-native'

/** Less than a line can be out of sight. */
const SLACK = 8
/** What stood at the lower edge stands at the upper one after a step. */
const OVERLAP = 48
/** In a smaller one no step would lead on: then the whole sheet scrolls. */
const LEAST = OVERLAP + SLACK

/**
 * For a ScrollView whose end somebody must have seen before he agrees to what stands there. What fits has been read at once;
 * what grows has not, until its new end has been seen.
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
      style: { flexGrow: 0, flexShrink: 1, minHeight: Math.min(length, LEAST) },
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
