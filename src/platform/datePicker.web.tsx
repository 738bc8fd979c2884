import type { DatePickerProps } from './datePicker.types'

/** The date as a date input expects it, such as 2024-01-31, in local time. */
const dayOf = (date: Date) =>
  [date.getFullYear(), date.getMonth() + 1, date.getDate()].map((part) => String(part).padStart(2, '0')).join('-')

/**
 * While the user types the year 2024, the input holds the years 2, 20 and 202. So the input keeps its own text, and only dates
 * between `min` and `max` are reported.
 */
export const DatePicker = ({ label, value, min = new Date(0), max, theme, onChange }: DatePickerProps) => (
  <input
    type="date"
    aria-label={label}
    defaultValue={dayOf(value)}
    min={dayOf(min)}
    max={max && dayOf(max)}
    onChange={({ target }) => {
      const [year = 0, month = 1, day] = target.value.split('-').map(Number)
      if (day && target.validity.valid) onChange(new Date(year, month - 1, day)) // An empty field is no date.
    }}
    onBlur={({ target }) => {
      if (!target.value || !target.validity.valid) target.value = dayOf(value)
    }}
    style={{
      colorScheme: theme,
      font: '16px Inter, system-ui',
      padding: 12,
      width: '100%',
      boxSizing: 'border-box',
      background: 'transparent',
      border: '1px solid #8886',
      borderRadius: 8,
    }}
  />
)
