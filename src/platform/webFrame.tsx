import { useImperativeHandle, useRef, useState } from 'react'
import { Platform } from 'react-native'
import { WebView } from 'react-native-webview'
import { device } from './device'
import { usePresses } from './usePresses'
import { readMessage, type WebFrameProps } from './webFrame.types'

/** The base URL of the app's own HTML. Video players refuse pages without one, and expect it to contain the id of the app. */
const baseUrl = `https://${device.applicationId}/`

/** A web page inside a screen of the app. It does not scroll, and its links only open where the props allow it. */
export function WebFrame({
  ref,
  label,
  source,
  isPrivate,
  hasVideo,
  script,
  onMessage,
  onLoad,
  allows,
  onLeave,
  style,
}: WebFrameProps) {
  const view = useRef<WebView<object>>(null)
  useImperativeHandle(ref, () => ({ tell: (message) => view.current?.postMessage(JSON.stringify(message)) }), [])
  const { touches, ifPressed } = usePresses()
  const isOwn = 'html' in source
  const fail = () => onMessage?.({ type: 'failed' })
  // The system may kill the page's process to free memory, mostly in the background. The app's own HTML has no URL to reload, so
  // it gets a new web view.
  const [viewKey, setViewKey] = useState(0)
  const restart = () => (isOwn ? setViewKey(viewKey + 1) : fail())
  return (
    <WebView<object>
      key={viewKey}
      ref={view}
      accessibilityLabel={label}
      source={isOwn ? { html: source.html, baseUrl } : { uri: source.url }}
      originWhitelist={['*']}
      injectedJavaScript={script}
      onMessage={({ nativeEvent: { data } }) => {
        const message = readMessage(data)
        if (message) onMessage?.(message)
      }}
      onLoad={onLoad}
      onError={fail}
      onHttpError={fail}
      renderError={() => <></>} // The parent shows the error, after the message `failed`.
      onContentProcessDidTerminate={restart}
      onRenderProcessGone={restart}
      onShouldStartLoadWithRequest={({ url, isTopFrame }) => {
        const isHere = isOwn ? !url || url === 'about:blank' || url === baseUrl || url.startsWith('file://') : url === source.url
        // Frames inside the page may load anything.
        if (isHere || isTopFrame === false || allows?.(url)) return true
        void ifPressed(() => onLeave?.(url))
        return false
      }}
      {...touches}
      cacheEnabled={!isOwn && !isPrivate}
      incognito={isPrivate && Platform.OS === 'ios'} // On Android, `incognito` would delete the cookies and cache of all web views.
      scrollEnabled={false}
      bounces={false}
      overScrollMode="never"
      // Android enlarges the text of pages by the user's font size. Pages from the web are designed for the size of their frame,
      // where larger text would not fit.
      textZoom={isOwn ? undefined : 100}
      allowsInlineMediaPlayback
      allowsFullscreenVideo={hasVideo}
      setSupportMultipleWindows={false} // Links with target="_blank" must pass `onShouldStartLoadWithRequest` too.
      androidLayerType="hardware"
      containerStyle={[{ flex: 0 }, style]} // The default `flex: 1` would share the space with views that cover the page.
      style={{ backgroundColor: 'transparent' }}
    />
  )
}
