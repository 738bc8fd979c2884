import { useImperativeHandle, useRef, useState } from 'react'
import { Platform } from 'react-native'
import { WebView } from 'react-native-webview'
import { device } from './device'
import { usePresses } from './usePresses'
import { readMessage, type WebFrameProps } from './webFrame.types'

/** Players refuse pages that come from nowhere: they want to know by its id which app shows them. */
const home = `https://${device.applicationId}/`

/** A page that is part of a screen: it does not scroll, and leads nowhere by itself. */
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
  // To save memory the system ends pages, mostly while the app is hidden. No reload brings back what has no address.
  const [life, setLife] = useState(0)
  const end = () => (isOwn ? setLife(life + 1) : fail())
  return (
    <WebView<object>
      key={life}
      ref={view}
      accessibilityLabel={label}
      source={isOwn ? { html: source.html, baseUrl: home } : { uri: source.url }}
      originWhitelist={['*']}
      injectedJavaScript={script}
      onMessage={({ nativeEvent: { data } }) => {
        const message = readMessage(data)
        if (message) onMessage?.(message)
      }}
      onLoad={onLoad}
      onError={fail}
      onHttpError={fail}
      renderError={() => <></>} // Whoever shows the page says so.
      onContentProcessDidTerminate={end}
      onRenderProcessGone={end}
      onShouldStartLoadWithRequest={({ url, isTopFrame }) => {
        const isHere = isOwn ? !url || url === 'about:blank' || url === home || url.startsWith('file://') : url === source.url
        // Frames inside the page are its own affair. Android leaves the mark out, and asks for the page alone.
        if (isHere || isTopFrame === false || allows?.(url)) return true
        void ifPressed(() => onLeave?.(url))
        return false
      }}
      {...touches}
      cacheEnabled={!isOwn && !isPrivate}
      incognito={isPrivate && Platform.OS === 'ios'} // On Android it throws away the cookies and files of all other pages too.
      scrollEnabled={false}
      bounces={false}
      overScrollMode="never"
      textZoom={isOwn ? undefined : 100} // Android enlarges the text of all pages, and those of others have their size from the app.
      allowsInlineMediaPlayback
      allowsFullscreenVideo={hasVideo}
      setSupportMultipleWindows={false} // Links to new windows come through the same gate.
      androidLayerType="hardware"
      containerStyle={[{ flex: 0 }, style]} // It would share its room with what covers the page.
      style={{ backgroundColor: 'transparent' }}
    />
  )
}
