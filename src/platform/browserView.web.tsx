import { useEffect, useEffectEvent, useImperativeHandle, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import type { BrowserViewProps } from './browserView.types'

/** A sandboxed iframe. The app cannot see the links that the user follows, so back and forward only visit URLs from `open`. */
export function BrowserView({ ref, label, url, onMove, onProgress, style }: BrowserViewProps) {
  const [{ pages, index, loads }, setHistory] = useState({ pages: [url], index: 0, loads: 0 })
  const shown = pages[index]!
  const go = (steps: number) =>
    setHistory((last) => {
      const next = last.index + steps
      return last.pages[next] ? { ...last, index: next, loads: last.loads + 1 } : last
    })
  useImperativeHandle(
    ref,
    () => ({
      open: (next) =>
        setHistory((last) => ({
          pages: [...last.pages.slice(0, last.index + 1), next],
          index: last.index + 1,
          loads: last.loads + 1,
        })),
      goBack: () => go(-1),
      goForward: () => go(1),
      reload: () => go(0),
    }),
    [],
  )
  const report = useEffectEvent(() => {
    onProgress?.(0.1)
    onMove?.({ url: shown, canGoBack: index > 0, canGoForward: index < pages.length - 1 })
  })
  useEffect(() => report(), [loads])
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
