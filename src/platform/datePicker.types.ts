export type DatePickerProps = {
  /** What the date is for. */
  label: string
  value: Date
  min?: Date
  max?: Date
  theme: 'dark' | 'light'
  /** A language code. */
  locale: string
  /** Called with every date that the user scrolls to or types. */
  onChange: (date: Date) => void
}
