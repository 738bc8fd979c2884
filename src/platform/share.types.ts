export type ShareSheet = {
  /** Opens the share sheet for the text, and resolves with what the user did. In browsers it copies the text instead. */
  text: (text: string) => Promise<'shared' | 'copied' | 'dismissed'>
}
