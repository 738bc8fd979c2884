export type ScreenSize = {
  width: number
  height: number
  /** Pixels in a point. */
  density: number
  /** A browser counts as an iPhone. */
  isAndroid: boolean
  /** How much the app must enlarge its texts. Always 1 on phones, where the system does that itself. */
  textScale: number
}
export type Screen = {
  /** The whole screen as it is now; the same record until something changes. */
  get: () => ScreenSize
  watch: (listener: () => void) => () => void
}
