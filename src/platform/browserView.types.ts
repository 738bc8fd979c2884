import type { ReactElement, Ref } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

export type BrowserControls = { open: (url: string) => void; goBack: () => void; goForward: () => void; reload: () => void }
export type PageState = { url: string; canGoBack: boolean; canGoForward: boolean }

/** All URLs are http or https. */
export type BrowserViewProps = {
  ref?: Ref<BrowserControls>
  /** Names the page for screen readers. */
  label: string
  /** The first page. */
  url: string
  /** Rendered over a page that could not be loaded. Not used on the web, where the browser shows its own error page. */
  failure: (retry: () => void) => ReactElement
  /**
   * Called with each link before it opens. Returns undefined for a link that opens in this view. For any other link it returns
   * the function that opens it elsewhere, which only runs if the user has pressed the link. Not used on the web.
   */
  follow: (url: string) => (() => void) | undefined
  /** Called when another page has opened, by a link or by the controls. */
  onMove?: (page: PageState) => void
  /** From 0 to 1. */
  onProgress?: (progress: number) => void
  onScroll?: () => void
  style?: StyleProp<ViewStyle>
}
