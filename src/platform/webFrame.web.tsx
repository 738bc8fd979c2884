import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { readMessage, type WebFrameProps } from './webFrame.types'

/** An iframe has no event for an HTTP error, but for pages of the app's own origin the browser records the status. */
const isRefused = (url: string, since: number) => {
  const loads = performance.getEntriesByName(url, 'resource') as PerformanceResourceTiming[]
  return loads.some(({ startTime, responseStatus }) => startTime >= since && responseStatus >= 400)
}

/** A sandboxed iframe, without access to the app, cookies or browser storage. With `onLeave`, its links can open new windows. */
export function WebFrame({ ref, label, source, onMessage, onLoad, onLeave, style }: WebFrameProps) {
  const frame = useRef<HTMLIFrameElement>(null)
  const [start] = useState(() => performance.now())
  useImperativeHandle(
    ref,
    // A sandboxed page has no origin that could be named here instead of '*'.
    () => ({ tell: (message) => frame.current?.contentWindow?.postMessage(JSON.stringify(message), '*') }),
    [],
  )
  const receive = useEffectEvent((event: MessageEvent) => {
    const message = event.source === frame.current?.contentWindow ? readMessage(event.data) : undefined
    if (message) onMessage?.(message)
  })
  useEffect(() => {
    const listen = (event: MessageEvent) => receive(event)
    addEventListener('message', listen)
    return () => removeEventListener('message', listen)
  }, [])
  return (
    <View style={style}>
      <iframe
        ref={frame}
        title={label}
        sandbox={onLeave ? 'allow-scripts allow-popups' : 'allow-scripts'}
        onLoad={() => ('url' in source && isRefused(source.url, start) ? onMessage?.({ type: 'failed' }) : onLoad?.())}
        {...('html' in source ? { srcDoc: source.html } : { src: source.url })}
        style={{ ...StyleSheet.flatten(StyleSheet.absoluteFill), width: '100%', height: '100%', border: 0 } as object}
      />
    </View>
  )
}
