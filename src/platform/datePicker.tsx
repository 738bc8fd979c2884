import { DateTimePicker } from '@expo/ui/community/datetime-picker'
import type { DatePickerProps } from './datePicker.types'

/** A date wheel on iOS, a text field on Android. */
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
    // Android also calls this with the initial date, which the user has not chosen.
    onValueChange={(_, date) => date.getTime() !== value.getTime() && onChange(date)}
  />
)
