/** The app's widgets on the home screen, and the storage that they share with the app. */
export type Widgets = {
  /** Makes the widgets render the stored data again. */
  reload: () => void
  /** Resolves with `fallback` when the text is missing or empty. */
  getItem: (key: string, fallback?: string) => Promise<string>
  /** Resolves with false when the value could not be stored. */
  setItem: (key: string, value: string | object) => Promise<boolean>
}
export const textOf = (value: string | object) => (typeof value === 'string' ? value : JSON.stringify(value))
