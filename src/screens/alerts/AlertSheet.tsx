import { useState } from 'react'
import { OnchainAlertType } from '@/data/alerts/records'
import { strings } from '@/i18n/strings'
import { IconButton } from '@/ui/press/IconButton'
import { NewLabel } from '@/screens/labels/NewLabel'
import type { Question } from '@/ui/sheets/askInSheet'
import { Sheet } from '@/ui/sheets/Sheet'
import { useScreen } from '@/ui/theme/theme'
import { AlertForm } from './AlertForm'
import { formFor } from './formFor'
import { Head } from './Head'
import { NewName, useNewName } from './NewName'
import type { AlertSubject, NewAlert } from './subject'
import { TargetChoice } from './TargetChoice'
import { useExistingAlert } from './useExistingAlert'
import { useMinimum } from './useMinimum'
import { useLabelLookup } from './useLabelLookup'

/** Creates an alert, or edits an existing one: `askInSheet(AlertSheet, alert ? { alert } : { type, target })`. */
export function AlertSheet({ answer, ...initial }: Question<void> & AlertSubject) {
  const [chosen, setChosen] = useState<NewAlert>()
  /** The search text from which the user is creating a label. Undefined while they are not creating one. */
  const [newLabel, setNewLabel] = useState<string>()
  const { subject: named, ...label } = useLabelLookup(chosen ?? (initial as AlertSubject))
  const { subject, ...lookup } = useExistingAlert(named)
  const form = formFor(subject, useMinimum(subject))
  const isBare = !subject.alert && form?.watched.alert_type === OnchainAlertType.ALERT_WALLET && !form.watched.alert_target_name
  const newName = useNewName(isBare ? form.watched.alert_target : undefined)
  const close = () => answer()

  const { height } = useScreen()
  const choose = (next?: NewAlert) => {
    setNewLabel(undefined)
    setChosen(next)
  }

  // Each branch returns a `Sheet`, so React keeps it mounted and only its content changes.
  if (!form && newLabel !== undefined) {
    return (
      <Sheet title={strings('label.create_label')} corner={<Back onPress={() => choose()} />} style={unpadded}>
        <NewLabel search={newLabel} onDone={(target) => choose({ type: OnchainAlertType.ALERT_WALLET, target })} />
      </Sheet>
    )
  }
  if (!form) {
    const [title, canClose] = choices[subject.type as keyof typeof choices]
    return (
      <Sheet title={strings(title)} corner={canClose && <Back onPress={close} />} style={[unpadded, { height: 0.8 * height }]}>
        <TargetChoice type={subject.type} onChoose={choose} onNewLabel={setNewLabel} />
      </Sheet>
    )
  }
  const { watched, title } = form
  return (
    <Sheet title={title} corner={chosen && <Back onPress={() => choose()} />} style={{ gap: 12 }}>
      {/* Lookups that finish later only change the props, so the form stays mounted and keeps what was typed. */}
      <AlertForm
        form={form}
        alert={subject.alert}
        {...lookup}
        head={isBare ? <NewName {...newName} /> : <Head watched={watched} />}
        newName={isBare ? { ...newName, ...label } : undefined}
        onClose={close}
      />
    </Sheet>
  )
}

const choices = {
  [OnchainAlertType.ALERT_TOKEN]: ['notification.select_token', false],
  [OnchainAlertType.ALERT_WALLET]: ['notification.select_label', true],
  [OnchainAlertType.ALERT_ENTITY]: ['notification.select_entity', true],
} as const
const unpadded = { padding: 0, paddingBottom: 0 }

const Back = ({ onPress }: { onPress: () => void }) => (
  <IconButton icon="IconArrowLeft" label={strings('spoken.back')} onPress={onPress} />
)
