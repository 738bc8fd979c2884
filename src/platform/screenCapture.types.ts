export type ScreenCapture = {
  /** Keeps the screen out of pictures, recordings and the app switcher, as far as the phone can. Gives the function that ends it. */
  prevent: () => () => void
}
