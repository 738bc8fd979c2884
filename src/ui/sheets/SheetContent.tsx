import { type ReactNode, type RefObject, useLayoutEffect, useRef, useState } from 'react'
import { type HostInstance, ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'

type Props = {
  /** What a screen reader begins with, where it is all of this. */
  heading?: RefObject<HostInstance | null>
  style: StyleProp<ViewStyle>
  children: ReactNode
}

/**
 * What a sheet holds can always be reached, however large the text and however high the keyboard. A part that scrolls by itself
 * gives way first, so that the buttons below it stay in view. Where even that leaves too little room, everything scrolls as one.
 */
export function SheetContent({ heading, style, children }: Props) {
  const [room, setRoom] = useState(Infinity)
  /** The height that it needs when every part has given way, once that was too much. */
  const [least, setLeast] = useState(0)
  const isTight = least > room
  const own = useRef<HostInstance>(null)
  const content = heading ?? own
  const end = useRef<HostInstance>(null)

  // A phone scrolls only as far as the content is high: what leaves it at its end is lost.
  const measure = () => {
    if (isTight || !content.current || !end.current) return
    const { top, bottom } = content.current.getBoundingClientRect()
    const needed = end.current.getBoundingClientRect().bottom
    setLeast(needed > bottom + 1 ? needed - top : 0)
  }
  useLayoutEffect(measure) // A browser does not tell when the end alone has moved.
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
