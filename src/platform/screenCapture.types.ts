export type ScreenCapture = {
  /** Hides the screen in screenshots, recordings and the app switcher, if the phone can. Returns the function that ends it. */
  prevent: () => () => void
}
