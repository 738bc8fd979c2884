import type { HostInstance } from 'react-native'

export type Modality = {
  /** Calls `back` whenever the user presses "back". Returns the unsubscribe function. Only the latest listener is called. */
  watchBack: (back: () => void) => () => void
  /** Moves the focus of keyboard and screen reader to the sheet with this heading. With null, it returns to the screen below. */
  focusOn: (heading: HostInstance | null) => void
  /** Hides the on-screen keyboard, which would cover a sheet that slides in from the bottom. */
  endTyping: () => void
  /** Reads a text aloud. The screen readers of phones do not announce the roles `alert` and `status` by themselves. */
  announce: (text: string) => void
  /** Whether a text field has the focus. */
  isTyping: () => boolean
}
