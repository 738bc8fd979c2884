export type DatePickerProps = {
  /** What the date is for. */
  label: string
  value: Date
  min?: Date
  max?: Date
  theme: 'dark' | 'light'
  /** A language code. */
  locale: string
  /** Gets every date that is turned to. */
  onChange: (date: Date) => void
}
