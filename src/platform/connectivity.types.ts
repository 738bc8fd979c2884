export type Connectivity = {
  /** Calls once it is known whether there is a connection, and whenever that has changed. Gives the function that ends it. */
  watch: (listener: (online: boolean) => void) => () => void
  /** Finds out at this moment. Never fails. */
  isOnline: () => Promise<boolean>
}
