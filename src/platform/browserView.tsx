import { useImperativeHandle, useRef, useState } from 'react'
import { WebView } from 'react-native-webview'
import type { BrowserViewProps } from './browserView.types'

/** Pages as a browser shows them. Nothing of the app reaches into them, and they reach nothing of the app. */
export function BrowserView({ ref, label, url, onMove, onProgress, onScroll, style }: BrowserViewProps) {
  const view = useRef<WebView<object>>(null)
  const [source, setSource] = useState<{ uri: string; method?: 'GET' }>({ uri: url })
  useImperativeHandle(
    ref,
    () => ({
      // An address that was opened before counts as new only when something else of the source has changed.
      open: (uri) => setSource(({ method }) => (method ? { uri } : { uri, method: 'GET' })),
      goBack: () => view.current?.goBack(),
      goForward: () => view.current?.goForward(),
      reload: () => view.current?.reload(),
    }),
    [],
  )
  return (
    <WebView
      ref={view}
      aria-label={label}
      source={source}
      originWhitelist={['http://*', 'https://*']} // The system gets all other links.
      onNavigationStateChange={({ url, canGoBack, canGoForward }) => onMove?.({ url, canGoBack, canGoForward })}
      onLoadProgress={({ nativeEvent: { progress } }) => onProgress?.(progress)}
      onScroll={onScroll}
      sharedCookiesEnabled
      allowsInlineMediaPlayback
      setSupportMultipleWindows={false} // Links to new windows open here.
      androidLayerType="hardware"
      style={style}
    />
  )
}
