import type { DatePickerProps } from './datePicker.types'

/** A day as the browser writes it, in local time. */
const dayOf = (date: Date) =>
  [date.getFullYear(), date.getMonth() + 1, date.getDate()].map((part) => String(part).padStart(2, '0')).join('-')

export const DatePicker = ({ label, value, min, max, theme, onChange }: DatePickerProps) => (
  <input
    type="date"
    aria-label={label}
    value={dayOf(value)}
    min={min && dayOf(min)}
    max={max && dayOf(max)}
    onChange={({ target }) => {
      const [year = 0, month = 1, day] = target.value.split('-').map(Number)
      if (day) onChange(new Date(year, month - 1, day)) // An empty field is no date.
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
