import type { StyleProp, ViewStyle } from 'react-native'

/** What pages tell the view around them, as JSON text. */
export type FrameMessage = { type: string; value?: unknown }

export type WebFrameProps = {
  /** What the page is, for those who cannot see it. */
  label: string
  /** A page of the app's own making, or the address of one. */
  source: { html: string } | { url: string }
  /** Runs in the page when it has loaded. In a browser no script gets into a page of others. */
  script?: string
  onMessage?: (message: FrameMessage) => void
  /** Whether an address opens in the frame. None does, unless this says so. */
  allows?: (url: string) => boolean
  /** Gets the addresses that don't. */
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
