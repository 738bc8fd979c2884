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
import { useHeld } from './useHeld'
import { useMinimum } from './useMinimum'
import { useNamed } from './useNamed'

/** Sets an alert, or changes the one that there is: `askInSheet(AlertSheet, alert ? { alert } : { type, target })`. */
export function AlertSheet({ answer, ...given }: Question<void> & AlertSubject) {
  const [chosen, setChosen] = useState<NewAlert>()
  /** What was searched for when a new label is being made. */
  const [newLabel, setNewLabel] = useState<string>()
  const { subject: named, ...label } = useNamed(chosen ?? (given as AlertSubject))
  const { subject, ...lookup } = useHeld(named)
  const form = formFor(subject, useMinimum(subject))
  const isBare = !subject.alert && form?.watched.alert_type === OnchainAlertType.ALERT_WALLET && !form.watched.alert_target_name
  const newName = useNewName(isBare ? form.watched.alert_target : undefined)
  const close = () => answer()

  const { height } = useScreen()
  const choose = (next?: NewAlert) => {
    setNewLabel(undefined)
    setChosen(next)
  }

  // One sheet, whose content changes.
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
      {/* One form, whatever is found out while it is filled in: what has been typed stays. */}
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
