export type Photos = {
  /** Fetches a picture from the network into a file of the app. */
  load: (url: string) => Promise<string>
  /** Puts the file among the user's own pictures. False when they don't allow it. */
  save: (file: string) => Promise<boolean>
  /** Hands the file to another app. False when the user has changed their mind. */
  share: (file: string) => Promise<boolean>
}
