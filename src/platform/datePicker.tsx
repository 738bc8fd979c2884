import { DateTimePicker } from '@expo/ui/community/datetime-picker'
import type { DatePickerProps } from './datePicker.types'

/** The wheel, or calendar, of the phone. */
export const DatePicker = ({ value, min, max, theme, locale, onChange }: DatePickerProps) => (
  <DateTimePicker
    mode="date"
    display="spinner"
    presentation="inline"
    value={value}
    minimumDate={min}
    maximumDate={max}
    themeVariant={theme}
    locale={locale}
    onValueChange={(_, date) => onChange(date)}
  />
)
