import type { Ref } from 'react'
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
  /** Another page is there, by a link or by the controls. */
  onMove?: (place: Place) => void
  /** From 0 to 1. */
  onProgress?: (progress: number) => void
  onScroll?: () => void
  style?: StyleProp<ViewStyle>
}
