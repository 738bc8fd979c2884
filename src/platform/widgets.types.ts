/** The app's widgets on the home screen, and the storage that they share with it. */
export type Widgets = {
  /** They draw themselves anew, from what is stored. */
  reload: () => void
  /** The fallback also stands for an empty text. */
  getItem: (key: string, fallback?: string) => Promise<string>
  /** Whether it has been stored. */
  setItem: (key: string, value: string | object) => Promise<boolean>
}
export const textOf = (value: string | object) => (typeof value === 'string' ? value : JSON.stringify(value))
