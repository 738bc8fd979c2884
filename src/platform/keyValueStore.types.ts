/** The device's fast store: a value is there at once, also when the app is killed right after. */
export type KeyValueStore = {
  getString: (key: string) => string | undefined
  getBoolean: (key: string) => boolean | undefined
  /** Fails when the device refuses the value; the last one is then still there. */
  set: (key: string, value: string | boolean) => void
  remove: (key: string) => void
}
