import { useImperativeHandle, useRef, useState } from 'react'
import { Platform } from 'react-native'
import { WebView } from 'react-native-webview'
import { encrypted } from '@/lib/texts'
import type { BrowserViewProps, Place } from './browserView.types'
import { links } from './links'
import { usePresses } from './usePresses'

/** Both phones begin with a progress of a tenth, before anything has come. */
const BEGUN = 0.15

/** iPhones name the next page before it is there: a page could put a bank's address above itself, by a link that never loads. */
const tellsEarly = Platform.OS === 'ios'

/** Pages as a browser shows them. Nothing of the app reaches into them, and they reach nothing of the app. */
export function BrowserView({ ref, label, url, failure, follow, onMove, onProgress, onScroll, style }: BrowserViewProps) {
  const view = useRef<WebView<object>>(null)
  const [source, setSource] = useState<{ uri: string; method?: 'GET' }>(() => ({ uri: encrypted(url) }))
  const [life, setLife] = useState(0)
  const [hasPage, setHasPage] = useState(false)
  const shown = useRef(source.uri)
  const { touches, ifPressed } = usePresses()
  const hasFailed = useRef(false)
  // An address that was opened before counts as new only when something else of the source has changed.
  const load = (uri: string) => setSource(({ method }) => (method ? { uri } : { uri, method: 'GET' }))
  const open = (uri: string) => {
    // The view ignores the address that it shows, but iPhones forget one that has failed.
    if (uri === shown.current && (Platform.OS === 'android' || !hasFailed.current)) view.current?.reload()
    else load(uri)
  }
  const reload = () => open(shown.current)
  useImperativeHandle(ref, () => ({
    open: (uri) => open(encrypted(uri)),
    goBack: () => view.current?.goBack(),
    goForward: () => view.current?.goForward(),
    reload,
  }))
  const arrive = ({ url, canGoBack, canGoForward }: Place) => onMove?.({ url, canGoBack, canGoForward })
  /** What was last encrypted, until a page is there: the site may lead back from it. */
  const tried = useRef<string>(undefined)
  return (
    <WebView
      key={life}
      ref={view}
      accessibilityLabel={label}
      source={source}
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({ url: next, isTopFrame }) => {
        if (isTopFrame === false) return true // Advertisements open no other app.
        const leave = follow(next)
        if (leave) {
          void ifPressed(leave)
          return false
        }
        const safe = encrypted(next)
        if (safe === next || safe === tried.current) return true
        tried.current = safe
        load(safe)
        return false
      }}
      onNavigationStateChange={(place) => {
        shown.current = place.url
        if (!tellsEarly) arrive(place)
      }}
      onLoadProgress={({ nativeEvent }) => {
        const { progress } = nativeEvent
        if (progress > BEGUN) setHasPage(true)
        if (progress > BEGUN && tellsEarly) arrive(nativeEvent)
        onProgress?.(progress)
      }}
      onLoad={({ nativeEvent }) => {
        hasFailed.current = false
        tried.current = undefined
        arrive(nativeEvent)
      }}
      onError={({ nativeEvent }) => {
        hasFailed.current = true
        arrive({ ...nativeEvent, url: shown.current })
        onProgress?.(1)
      }}
      renderError={() => failure(reload)}
      renderLoading={() => <></>} // It would cover the page while that is loaded anew.
      // To save memory the system ends pages, mostly while the app is hidden. On Android the view ends with its page.
      onContentProcessDidTerminate={reload}
      onRenderProcessGone={() => {
        setSource({ uri: shown.current })
        setLife(life + 1)
      }}
      // iPhones keep no file by themselves.
      onFileDownload={({ nativeEvent: { downloadUrl } }) => void ifPressed(() => links.open(downloadUrl))}
      {...touches}
      onScroll={onScroll}
      sharedCookiesEnabled
      allowsInlineMediaPlayback
      allowsFullscreenVideo
      setSupportMultipleWindows={false} // Links to new windows open here.
      androidLayerType="hardware"
      style={[!hasPage && { backgroundColor: 'transparent' }, style]} // Pages count on a white ground, which dazzles until one is there.
    />
  )
}
