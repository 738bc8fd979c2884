/** Settings that we can change remotely, without a new version of the app. */
export type RemoteConfig = {
  /** Fetches the newest values, and resolves with all current ones as text. Rejects without a connection. */
  fetch: () => Promise<Record<string, string>>
}
