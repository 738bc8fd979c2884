export type Device = {
  /** The bundle id on iOS, the package name on Android. */
  applicationId: string
  /** Stays the same for as long as the app is installed. */
  uniqueId: () => Promise<string>
  /** The back end's number for the platform: 0 is iOS, 1 Android. */
  clientType: 0 | 1
  /** The build number in the store; 0 when it is not a number. */
  buildNumber: number
  /** The version that users see, such as 1.4.2. */
  version: string
  /** The language and region tags that the user prefers, best first. */
  locales: () => string[]
}
