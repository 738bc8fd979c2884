import { DateTimePicker } from '@expo/ui/community/datetime-picker'
import type { DatePickerProps } from './datePicker.types'

/** The wheel of an iPhone. On Android a field to type into. */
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
    // Android also tells of the date that it begins with.
    onValueChange={(_, date) => date.getTime() !== value.getTime() && onChange(date)}
  />
)
