export type AppState = {
  isActive: () => boolean
  /** Calls at once, and whenever the app comes to the foreground or leaves it. Gives the function that ends it. */
  watch: (listener: (active: boolean) => void) => () => void
  /** Sends the app to the background, where the system shows the one before it. iOS lets no app do that. */
  leave: () => void
}
