/** Links that open this app, and links that this app opens elsewhere. */
export type Links = {
  /** The link that started the app. */
  first: () => Promise<string | null>
  /** Calls `listener` with each link that arrives while the app runs. Returns the unsubscribe function. */
  watch: (listener: (link: string) => void) => () => void
  /** Asks the system to open a URL outside the app. Refuses `javascript:` and other URLs that can contain code. */
  open: (address: string) => void
  /** Like `open`, but resolves with false when the URL was refused or no app can open it. */
  tryOpen: (address: string) => Promise<boolean>
  /** Opens this app's page in the system settings. */
  openSettings: () => void
}
