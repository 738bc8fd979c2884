import { View } from 'react-native'
import { strings } from '@/i18n/strings'
import { Button } from '@/ui/press/Button'
import { type InputState, TextInput } from '@/ui/forms/TextInput'

type Props = {
  /** For screen readers only. Everybody else reads the same text in the title of the sheet. */
  label: string
  type?: 'normal' | 'email'
  field: InputState
  setField: (field: InputState) => void
  /** The text cannot be edited while it is being saved. */
  isSaving?: boolean
  onSave: () => void
}

/** A text field of the profile, and the button that saves it. */
export const ProfileField = ({ label, type, field, setField, isSaving = false, onSave }: Props) => (
  <View style={{ gap: 16 }}>
    <TextInput aria-label={label} type={type} stateInput={field} setStateInput={setField} editable={!isSaving} />
    <Button title={strings('general.save')} disabled={!field.value} isLoading={isSaving} onPress={onSave} />
  </View>
)
