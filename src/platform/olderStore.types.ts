/** The asynchronous store in which earlier versions of the app saved everything. */
export type OlderStore = {
  keys: () => Promise<readonly string[]>
  get: (key: string) => Promise<string | null>
  set: (key: string, text: string) => Promise<void>
  remove: (key: string) => Promise<void>
}
