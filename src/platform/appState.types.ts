export type AppState = {
  isActive: () => boolean
  /** Calls `listener` at once, and whenever the app enters or leaves the foreground. Returns the unsubscribe function. */
  watch: (listener: (active: boolean) => void) => () => void
  /** Sends the app to the background, and the user back to the app they came from. Does nothing on iOS, which forbids it. */
  leave: () => void
}
