export type Clipboard = {
  copy: (text: string) => Promise<void>
  /** Copies a secret phrase or private key. After a minute it is removed, unless the clipboard holds something else by then. */
  copySecret: (text: string) => Promise<void>
  /** Empty when the clipboard holds no text, or the user does not let the app read it. */
  read: () => Promise<string>
}
