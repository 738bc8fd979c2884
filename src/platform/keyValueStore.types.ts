/** The phone's synchronous store. A value is saved when `set` returns, even if the app is killed right after. */
export type KeyValueStore = {
  getString: (key: string) => string | undefined
  getBoolean: (key: string) => boolean | undefined
  /** Throws when the phone cannot save the value, and keeps the previous one. */
  set: (key: string, value: string | boolean) => void
  remove: (key: string) => void
}
