export type ScreenSize = {
  width: number
  height: number
  /** Pixels per point. */
  density: number
  /** False in browsers, where the app looks as on iOS. */
  isAndroid: boolean
  /** How much the app must enlarge its texts. Always 1 on phones, where the system does that itself. */
  textScale: number
}
export type Screen = {
  /** The current size of the whole screen. Returns the same object until something changes. */
  get: () => ScreenSize
  watch: (listener: () => void) => () => void
}
