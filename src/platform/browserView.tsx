import { useImperativeHandle, useRef, useState } from 'react'
import { Platform } from 'react-native'
import { WebView } from 'react-native-webview'
import { withHttps } from '@/lib/texts'
import type { BrowserViewProps, PageState } from './browserView.types'
import { links } from './links'
import { usePresses } from './usePresses'

/** When the progress is above this value, a part of the page has arrived. Android and iOS report 0.1 before that. */
const INITIAL_PROGRESS = 0.15

/**
 * iOS reports the next URL before its page has loaded. If the address bar showed it then, a page could put a bank's address above
 * itself by a link that never loads.
 */
const reportsEarly = Platform.OS === 'ios'

/** The web view of the in-app browser. It injects nothing into pages, and gives them no access to the app. */
export function BrowserView({ ref, label, url, failure, follow, onMove, onProgress, onScroll, style }: BrowserViewProps) {
  const view = useRef<WebView<object>>(null)
  const [source, setSource] = useState<{ uri: string; method?: 'GET' }>(() => ({ uri: withHttps(url) }))
  const [viewKey, setViewKey] = useState(0)
  const [hasPage, setHasPage] = useState(false)
  const shown = useRef(source.uri)
  const { touches, ifPressed } = usePresses()
  const hasFailed = useRef(false)
  // Opens a URL even if `source` has it already and the user has followed a link since. React Native only passes changed props to
  // the web view, so `method` changes each time.
  const load = (uri: string) => setSource(({ method }) => (method ? { uri } : { uri, method: 'GET' }))
  const open = (uri: string) => {
    // The web view ignores the URL that it already shows, so reload it. On iOS, `reload` does nothing for a URL that has failed.
    if (uri === shown.current && (Platform.OS === 'android' || !hasFailed.current)) view.current?.reload()
    else load(uri)
  }
  const reload = () => open(shown.current)
  useImperativeHandle(ref, () => ({
    open: (uri) => open(withHttps(uri)),
    goBack: () => view.current?.goBack(),
    goForward: () => view.current?.goForward(),
    reload,
  }))
  const report = ({ url, canGoBack, canGoForward }: PageState) => onMove?.({ url, canGoBack, canGoForward })
  /**
   * The last URL that was upgraded to https. If the site redirects it back to http, http is allowed, to avoid a redirect loop.
   */
  const upgraded = useRef<string>(undefined)
  return (
    <WebView
      key={viewKey}
      ref={view}
      accessibilityLabel={label}
      source={source}
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({ url: next, isTopFrame }) => {
        if (isTopFrame === false) return true // Frames inside the page, such as ads, cannot open other apps.
        const leave = follow(next)
        if (leave) {
          void ifPressed(leave)
          return false
        }
        const safe = withHttps(next)
        if (safe === next || safe === upgraded.current) return true
        upgraded.current = safe
        load(safe)
        return false
      }}
      onNavigationStateChange={(page) => {
        shown.current = page.url
        if (!reportsEarly) report(page)
      }}
      onLoadProgress={({ nativeEvent }) => {
        const { progress } = nativeEvent
        if (progress > INITIAL_PROGRESS) setHasPage(true)
        if (progress > INITIAL_PROGRESS && reportsEarly) report(nativeEvent)
        onProgress?.(progress)
      }}
      onLoad={({ nativeEvent }) => {
        hasFailed.current = false
        upgraded.current = undefined
        report(nativeEvent)
      }}
      onError={({ nativeEvent }) => {
        hasFailed.current = true
        report({ ...nativeEvent, url: shown.current })
        onProgress?.(1)
      }}
      renderError={() => failure(reload)}
      renderLoading={() => <></>} // The default loading view would cover the page during a reload.
      // The system may kill the page's process to free memory, mostly in the background. Android then needs a new web view.
      onContentProcessDidTerminate={reload}
      onRenderProcessGone={() => {
        setSource({ uri: shown.current })
        setViewKey(viewKey + 1)
      }}
      // On iOS the web view saves no downloads, so the system's browser opens them.
      onFileDownload={({ nativeEvent: { downloadUrl } }) => void ifPressed(() => links.open(downloadUrl))}
      {...touches}
      onScroll={onScroll}
      sharedCookiesEnabled
      allowsInlineMediaPlayback
      allowsFullscreenVideo
      setSupportMultipleWindows={false} // Links with target="_blank" open in this view.
      androidLayerType="hardware"
      // Pages expect a white background, but in the dark theme it would flash before the first page appears.
      style={[!hasPage && { backgroundColor: 'transparent' }, style]}
    />
  )
}
