import { type ReactNode, type RefObject, useLayoutEffect, useRef, useState } from 'react'
import { type HostInstance, ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

type Props = {
  /** What a screen reader focuses first, if the sheet has no title. */
  heading?: RefObject<HostInstance | null>
  style: StyleProp<ViewStyle>
  children: ReactNode
}

/**
 * Keeps all content of a sheet reachable, also with large text or an open keyboard. A part that scrolls by itself shrinks first,
 * so that the buttons below it stay in view. If that is not enough, the whole sheet scrolls.
 */
export function SheetContent({ heading, style, children }: Props) {
  const [room, setRoom] = useState(Infinity)
  /** The height of the content when every part has shrunk as far as it can. Stays 0 while that fits. */
  const [minHeight, setMinHeight] = useState(0)
  const isTight = minHeight > room
  const own = useRef<HostInstance>(null)
  const content = heading ?? own
  const end = useRef<HostInstance>(null)

  // Checks whether the content is still too high for its view after its parts have shrunk. Phones do not scroll to what overflows
  // the view, so the view must then stop shrinking (`isTight`).
  const measure = () => {
    if (isTight || !content.current || !end.current) return
    const { top, bottom } = content.current.getBoundingClientRect()
    const needed = end.current.getBoundingClientRect().bottom
    setMinHeight(needed > bottom + 1 ? needed - top : 0)
  }
  useLayoutEffect(measure) // In a browser, `onLayout` is not called when the view at the end only moves.
  const { gap = 0, paddingBottom, ...box } = StyleSheet.flatten(style) ?? {}
  const giveWay = { flexShrink: isTight ? 0 : 1 }
  return (
    <ScrollView
      bounces={false}
      overScrollMode="never"
      keyboardShouldPersistTaps="always"
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)}
      contentContainerStyle={[{ flexGrow: 1 }, giveWay]}
    >
      <View ref={content} onLayout={measure} style={[box, { gap, paddingBottom: 0 }, giveWay]}>
        {children}
        <View ref={end} onLayout={measure} style={{ height: paddingBottom, marginTop: -Number(gap) }} />
      </View>
    </ScrollView>
  )
}
