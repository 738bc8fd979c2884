/** Settings that the makers change from afar while the app runs. */
export type RemoteConfig = {
  /** Brings the newest values, and gives all that are in force as text. Fails without a connection. */
  fetch: () => Promise<Record<string, string>>
}
