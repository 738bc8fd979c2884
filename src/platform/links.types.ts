/** The links by which other apps and web pages open this one. */
export type Links = {
  /** The link that started the app. */
  first: () => Promise<string | null>
  /** Calls with each link that comes while the app runs. Gives the function that ends it. */
  watch: (listener: (link: string) => void) => () => void
  /** Hands an address to the system, which opens it outside the app. A script is never opened. */
  open: (address: string) => void
  /** The same. Says whether it was opened: there may be no app for it. */
  tryOpen: (address: string) => Promise<boolean>
  /** Opens the app's page in the settings of the system. */
  openSettings: () => void
}
