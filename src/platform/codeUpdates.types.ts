/** New versions of the app's own code, which come without the store. */
export type CodeUpdates = {
  /** Nothing when the newest code is running. */
  check: () => Promise<{ mandatory: boolean } | undefined>
  /** `onProgress` hears how much has come, from 0 to 1. */
  download: (onProgress: (share: number) => void) => Promise<void>
  /** Starts the app again with the code that was downloaded. */
  restart: () => Promise<void>
}
