import { useState } from 'react'
import { View } from 'react-native'
import { strings } from '@/i18n/strings'
import { Button } from '@/ui/Button'
import { type InputState, TextInput } from '@/ui/TextInput'

type Props = {
  /** What a screen reader calls the field: the title of the sheet says it to all others. */
  label: string
  type?: 'normal' | 'email'
  /** What the profile has now. */
  stored?: string
  /** Gives what is wrong with the text, if anything. Until then it cannot be changed. */
  save: (text: string) => Promise<string | undefined>
}

/** One text of the profile, and the button that saves it. */
export function ProfileField({ label, type, stored = '', save }: Props) {
  const [field, setField] = useState<InputState>({ value: stored })
  const [isSaving, setSaving] = useState(false)
  const submit = async () => {
    setSaving(true)
    const error = await save(field.value)
    setSaving(false)
    setField({ ...field, error })
  }
  return (
    <View style={{ gap: 16 }}>
      <TextInput aria-label={label} type={type} stateInput={field} setStateInput={setField} editable={!isSaving} />
      <Button title={strings('general.save')} disabled={!field.value} isLoading={isSaving} onPress={() => void submit()} />
    </View>
  )
}
