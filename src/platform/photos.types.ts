/**
 * Whether the app may read the user's photos. After 'denied' it may ask again. On Android it is always 'picker', because the
 * system's photo picker needs no permission.
 */
export type PhotoAccess = 'granted' | 'denied' | 'never_ask_again' | 'picker'

/** A part of a picture, in fractions of its width and height. */
export type Part = { x: number; y: number; width: number; height: number }

export type Photos = {
  /** Whether the app may read the user's photos, or at least selected ones. With `asks`, the user is asked. */
  access: (asks: boolean) => Promise<PhotoAccess>
  /** URIs of the user's photos, the newest first. Skips `start` photos and returns at most `count`. */
  list: (start: number, count: number) => Promise<string[]>
  /** Opens the system's photo picker. Resolves with undefined when the user cancels. */
  pick: () => Promise<string | undefined>
  /** Opens the camera. Resolves with undefined when the user cancels or denies access to it. */
  take: () => Promise<string | undefined>
  /** Crops a picture to a square, and saves it as a new PNG file of at most 1024 pixels a side. */
  cut: (uri: string, part: Part) => Promise<string>
  /** Downloads a picture into a file of the app. */
  load: (url: string) => Promise<string>
  /** Adds the file to the user's photos. False when Android does not allow it; rejects when iOS does not. */
  save: (file: string) => Promise<boolean>
  /** Opens the share sheet for the file. False when the user cancels. */
  share: (file: string) => Promise<boolean>
}
