export type Clipboard = {
  copy: (text: string) => Promise<void>
  /** The same for a phrase or a key, which is taken out again after a minute, if it is still there. */
  copySecret: (text: string) => Promise<void>
  /** Empty when there is none, or the user does not let the app read it. */
  read: () => Promise<string>
}
