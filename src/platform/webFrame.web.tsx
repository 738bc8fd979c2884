import { useEffect, useEffectEvent, useRef } from 'react'
import { StyleSheet, View } from 'react-native'
import { readMessage, type WebFrameProps } from './webFrame.types'

/** The page has no way into the app, nor into anything that the browser keeps. Links open new windows. */
export function WebFrame({ label, source, onMessage, style }: WebFrameProps) {
  const frame = useRef<HTMLIFrameElement>(null)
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
        sandbox="allow-scripts allow-popups"
        {...('html' in source ? { srcDoc: source.html } : { src: source.url })}
        style={{ ...StyleSheet.flatten(StyleSheet.absoluteFill), width: '100%', height: '100%', border: 0 } as object}
      />
    </View>
  )
}
