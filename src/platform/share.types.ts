export type ShareSheet = {
  /** Says whether the text was handed on; where there is nobody to hand it to, it is copied. */
  text: (text: string) => Promise<'shared' | 'copied' | 'dismissed'>
}
