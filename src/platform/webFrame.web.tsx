import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { readMessage, type WebFrameProps } from './webFrame.types'

/** Frames tell nobody that their page was refused, but the browser notes it for pages of the app's own address. */
const isRefused = (url: string, since: number) => {
  const loads = performance.getEntriesByName(url, 'resource') as PerformanceResourceTiming[]
  return loads.some(({ startTime, responseStatus }) => startTime >= since && responseStatus >= 400)
}

/** The page has no way into the app, nor into anything that the browser keeps. Links open new windows, where any may be opened. */
export function WebFrame({ ref, label, source, onMessage, onLoad, onLeave, style }: WebFrameProps) {
  const frame = useRef<HTMLIFrameElement>(null)
  const [start] = useState(() => performance.now())
  useImperativeHandle(
    ref,
    // A page without rights has no address of its own to write to.
    () => ({ tell: (message) => frame.current?.contentWindow?.postMessage(JSON.stringify(message), '*') }),
    [],
  )
  const hear = useEffectEvent((event: MessageEvent) => {
    const message = event.source === frame.current?.contentWindow ? readMessage(event.data) : undefined
    if (message) onMessage?.(message)
  })
  useEffect(() => {
    const listen = (event: MessageEvent) => hear(event)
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
