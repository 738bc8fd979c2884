import { View } from 'react-native'
import { strings } from '@/i18n/strings'
import { Button } from '@/ui/press/Button'
import { type InputState, TextInput } from '@/ui/forms/TextInput'

type Props = {
  /** What a screen reader calls the field: the title of the sheet says it to all others. */
  label: string
  type?: 'normal' | 'email'
  field: InputState
  setField: (field: InputState) => void
  /** Until it has ended, the text cannot be changed. */
  isSaving?: boolean
  onSave: () => void
}

/** One text of the profile, and the button that saves it. */
export const ProfileField = ({ label, type, field, setField, isSaving = false, onSave }: Props) => (
  <View style={{ gap: 16 }}>
    <TextInput aria-label={label} type={type} stateInput={field} setStateInput={setField} editable={!isSaving} />
    <Button title={strings('general.save')} disabled={!field.value} isLoading={isSaving} onPress={onSave} />
  </View>
)
