import { useEffect, useEffectEvent, useImperativeHandle, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import type { BrowserViewProps } from './browserView.types'

/**
 * A frame without rights. The app cannot see where its links lead, so that back and forward go through what the user has
 * typed.
 */
export function BrowserView({ ref, label, url, onMove, onProgress, style }: BrowserViewProps) {
  const [{ pages, place, loads }, setHistory] = useState({ pages: [url], place: 0, loads: 0 })
  const shown = pages[place]!
  const go = (steps: number) =>
    setHistory((last) => {
      const next = last.place + steps
      return last.pages[next] ? { ...last, place: next, loads: last.loads + 1 } : last
    })
  useImperativeHandle(
    ref,
    () => ({
      open: (next) =>
        setHistory((last) => ({
          pages: [...last.pages.slice(0, last.place + 1), next],
          place: last.place + 1,
          loads: last.loads + 1,
        })),
      goBack: () => go(-1),
      goForward: () => go(1),
      reload: () => go(0),
    }),
    [],
  )
  const tell = useEffectEvent(() => {
    onProgress?.(0.1)
    onMove?.({ url: shown, canGoBack: place > 0, canGoForward: place < pages.length - 1 })
  })
  useEffect(() => tell(), [loads])
  return (
    <View style={style}>
      <iframe
        key={loads}
        title={label}
        src={shown}
        sandbox="allow-scripts allow-forms allow-popups"
        onLoad={() => onProgress?.(1)}
        style={{ ...StyleSheet.flatten(StyleSheet.absoluteFill), width: '100%', height: '100%', border: 0 } as object}
      />
    </View>
  )
}
