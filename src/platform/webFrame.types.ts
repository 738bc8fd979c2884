import type { Ref } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

/** A message between a page and the app, sent as JSON. */
export type FrameMessage = { type: string; value?: unknown }

/** Sends messages to the page. They are lost if the page does not listen yet. */
export type FrameHandle = { tell: (message: object) => void }

export type WebFrameProps = {
  ref?: Ref<FrameHandle>
  /** Names the page for screen readers. */
  label: string
  /** The app's own HTML, or the URL of a page. */
  source: { html: string } | { url: string }
  /** Loads the page without a cache, and on iOS also without saved cookies. */
  isPrivate?: boolean
  /** Lets the page fill the screen on Android, as video players do. Any other page could use this to imitate the app. */
  hasVideo?: boolean
  /**
   * JavaScript that runs in the page once it has loaded. Ignored in browsers, which allow no access to pages of other origins.
   */
  script?: string
  /** Also called with the type `failed` when a page could not be loaded, or when a page with a URL has crashed. */
  onMessage?: (message: FrameMessage) => void
  /** Called when the page and its scripts have loaded. */
  onLoad?: () => void
  /** Whether a link may open inside the frame. By default, none may. */
  allows?: (url: string) => boolean
  /** Called with the URL of any other link that the user has pressed. */
  onLeave?: (url: string) => void
  style?: StyleProp<ViewStyle>
}

export function readMessage(data: unknown): FrameMessage | undefined {
  try {
    const message: unknown = typeof data === 'string' ? JSON.parse(data) : undefined
    return message && typeof (message as FrameMessage).type === 'string' ? (message as FrameMessage) : undefined
  } catch {
    return undefined // Third-party pages also send messages that are not for the app.
  }
}
