/** The asynchronous store that earlier versions kept everything in. */
export type OlderStore = {
  keys: () => Promise<readonly string[]>
  get: (key: string) => Promise<string | null>
  set: (key: string, text: string) => Promise<void>
  remove: (key: string) => Promise<void>
}
