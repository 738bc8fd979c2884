import { useState } from 'react'
import { checkValidLabelName } from '@/data/label/requests'
import { strings } from '@/i18n/strings'
import { shortenDisplayText } from '@/lib/texts'
import { IconButton } from '@/ui/IconButton'
import { LabelPicture } from '@/ui/LabelPicture'
import { TextInput } from '@/ui/TextInput'
import { useCheck } from '@/ui/useCheck'
import { AlertForm } from './AlertForm'
import type { alertForm } from './alertForm'

type Props = {
  form: NonNullable<ReturnType<typeof alertForm>>
  /** The address has no label yet: its name is saved as one. */
  isBare: boolean
  isChecking: boolean
  onClose: () => void
}

/** An address that nobody has named gets a name on the way to its alert. */
export function BareAddressForm({ form, isBare, isChecking, onClose }: Props) {
  const [name, setName] = useState(`Unknown ${shortenDisplayText(form.watched.alert_target, 10)}`)
  const [isEditing, setEditing] = useState(false)
  const isTaken = useCheck(checkValidLabelName, name).verdict === false
  const field = (
    <TextInput
      key={String(isEditing)} // The new field takes the cursor.
      autoFocus={isEditing}
      editable={isEditing}
      onBlur={() => setEditing(false)}
      label={strings('notification.label')}
      labelTextType="text-secondary"
      placeholder={`${strings('notification.input_label')}...`}
      stateInput={{ value: name, error: isTaken ? strings('notification.already_exist_label_warning') : '' }}
      setStateInput={({ value }) => setName(value)}
      before={<LabelPicture />}
      icons={!isEditing && <IconButton icon="IconPencil" label={strings('notification.edit')} onPress={() => setEditing(true)} />}
    />
  )
  const newName = { name, isFree: name !== '' && !isTaken && !isChecking, isLabel: isBare }
  return <AlertForm form={form} head={field} newName={newName} onClose={onClose} />
}
