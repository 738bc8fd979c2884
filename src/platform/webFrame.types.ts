import type { Ref } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

/** What pages and the view around them tell each other, as JSON text. */
export type FrameMessage = { type: string; value?: unknown }

/** Speaks to the page. What is said before it listens is lost. */
export type FrameHandle = { tell: (message: object) => void }

export type WebFrameProps = {
  ref?: Ref<FrameHandle>
  /** What the page is, for those who cannot see it. */
  label: string
  /** A page of the app's own making, or the address of one. */
  source: { html: string } | { url: string }
  /** The page is always loaded anew, and leaves nothing behind: neither files nor, except on Android, cookies. */
  isPrivate?: boolean
  /** It may fill an Android phone's screen, as a player does. Any other page could draw the app itself there. */
  hasVideo?: boolean
  /** Runs in the page when it has loaded. In a browser no script gets into a page of others. */
  script?: string
  /** Also gets `failed` when the page could not be loaded, or has crashed. One of the app's own making comes back by itself. */
  onMessage?: (message: FrameMessage) => void
  /** The page and its scripts are there. */
  onLoad?: () => void
  /** Whether an address opens in the frame. None does, unless this says so. */
  allows?: (url: string) => boolean
  /** Gets the addresses that don't, if the user has pressed for them. */
  onLeave?: (url: string) => void
  style?: StyleProp<ViewStyle>
}

export function readMessage(data: unknown): FrameMessage | undefined {
  try {
    const message: unknown = typeof data === 'string' ? JSON.parse(data) : undefined
    return message && typeof (message as FrameMessage).type === 'string' ? (message as FrameMessage) : undefined
  } catch {
    return undefined // Pages of others talk about other things too.
  }
}
