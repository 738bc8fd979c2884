/** Over-the-air updates of the app's JavaScript. */
export type CodeUpdates = {
  /** Resolves with undefined when the newest code is running. */
  check: () => Promise<{ mandatory: boolean } | undefined>
  /** Calls `onProgress` with the downloaded share, from 0 to 1. */
  download: (onProgress: (share: number) => void) => Promise<void>
  /** Restarts the app with the downloaded code. */
  restart: () => Promise<void>
}
