export type Clipboard = {
  copy: (text: string) => Promise<void>
  /** Empty when there is none, or the user does not let the app read it. */
  read: () => Promise<string>
}
