import type { HostInstance } from 'react-native'

export type Modality = {
  /** Hears every press on "back" until the function that it gives is called. Only the latest listener is told. */
  watchBack: (back: () => void) => () => void
  /** Leads keyboard and screen reader into the sheet with this heading; null: back to where they were in the screen. */
  focusOn: (heading: HostInstance | null) => void
  /** Puts the phone's own keyboard away. It would stay over whatever comes up from the bottom edge. */
  endTyping: () => void
  /** For what has the role of an alert or of a status: a phone's screen reader does not speak of it by itself. */
  announce: (text: string) => void
  /** Whether the user has a text field open. */
  isTyping: () => boolean
}
