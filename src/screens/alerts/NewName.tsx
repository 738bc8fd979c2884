import { useState } from 'react'
import { checkValidLabelName } from '@/data/label/requests'
import { strings } from '@/i18n/strings'
import { shortenDisplayText } from '@/lib/texts'
import { IconButton } from '@/ui/press/IconButton'
import { LabelPicture } from '@/ui/pictures/LabelPicture'
import { TextInput } from '@/ui/forms/TextInput'
import { useCheck } from '@/ui/forms/useCheck'

/** The name that an alert gives to an address without a label. `address` is undefined if the alert needs no such name. */
export function useNewName(address?: string) {
  const [typed, setTyped] = useState<{ address?: string; name: string }>()
  const usual = address ? `Unknown ${shortenDisplayText(address, 10)}` : ''
  const name = typed?.address === address ? (typed?.name ?? usual) : usual
  const isTaken = useCheck(checkValidLabelName, address ? name : '').verdict === false
  return { name, setName: (next: string) => setTyped({ address, name: next }), isTaken }
}

export function NewName({ name, setName, isTaken }: ReturnType<typeof useNewName>) {
  const [isEditing, setEditing] = useState(false)
  return (
    <TextInput
      key={String(isEditing)} // Mounts the field again, because `autoFocus` has no effect later.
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
}
