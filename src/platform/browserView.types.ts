import type { ReactElement, Ref } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

export type BrowserControls = { open: (url: string) => void; goBack: () => void; goForward: () => void; reload: () => void }
export type Place = { url: string; canGoBack: boolean; canGoForward: boolean }

/** All addresses are of http or https. */
export type BrowserViewProps = {
  ref?: Ref<BrowserControls>
  /** What the page is, for those who cannot see it. */
  label: string
  /** Of the first page. */
  url: string
  /** What covers a page that could not be loaded. The frames of a browser have something of their own for that. */
  failure: (retry: () => void) => ReactElement
  /**
   * Gets each link before it opens. One to elsewhere is not opened here: the answer then is what opens it, which is done only if
   * the user has pressed for it. The frames of a browser ask nobody.
   */
  follow: (url: string) => (() => void) | undefined
  /** Another page is there, by a link or by the controls. */
  onMove?: (place: Place) => void
  /** From 0 to 1. */
  onProgress?: (progress: number) => void
  onScroll?: () => void
  style?: StyleProp<ViewStyle>
}
