export type Connectivity = {
  /** Calls `listener` as soon as the state is known, and on every change. Returns the unsubscribe function. */
  watch: (listener: (online: boolean) => void) => () => void
  /** Checks the connection now. Never rejects. */
  isOnline: () => Promise<boolean>
}
