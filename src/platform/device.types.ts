export type Device = {
  /** The id that the app is installed under. */
  applicationId: string
  /** As the store counts; 0 when it is not a number. */
  buildNumber: number
  /** As people read it, such as 1.4.2. */
  version: string
  /** The language and region tags that the user prefers, best first. */
  locales: () => string[]
}
