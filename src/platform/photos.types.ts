/** What the user has answered, or whether he can still be asked. On Android nobody is: the system's own picker has the photos. */
export type PhotoAccess = 'granted' | 'denied' | 'never_ask_again' | 'picker'

/** A part of a picture, of which each side counts as 1. */
export type Part = { x: number; y: number; width: number; height: number }

export type Photos = {
  /** Whether the app may see the user's photos: those that he has selected are enough. `asks` puts the question to him. */
  access: (asks: boolean) => Promise<PhotoAccess>
  /** Addresses of his photos, the newest first: at most `count` of them after the first `start`. */
  list: (start: number, count: number) => Promise<string[]>
  /** He chooses one in the system's own picker. Nothing when he does not. */
  pick: () => Promise<string | undefined>
  /** He takes a photo. Nothing when he does not, or does not allow it. */
  take: () => Promise<string | undefined>
  /** Writes a square part of a picture into a file of its own, as a PNG of at most 1024 pixels a side. */
  cut: (uri: string, part: Part) => Promise<string>
  /** Fetches a picture from the network into a file of the app. */
  load: (url: string) => Promise<string>
  /** Puts the file among the user's own pictures. False when they don't allow it. */
  save: (file: string) => Promise<boolean>
  /** Hands the file to another app. False when the user has changed their mind. */
  share: (file: string) => Promise<boolean>
}
