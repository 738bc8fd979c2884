import { useState } from 'react'
import { OnchainAlertType } from '@/config/domain'
import { strings } from '@/i18n/strings'
import { IconButton } from '@/ui/IconButton'
import { PlaceholderSheet } from '@/screens/placeholder/PlaceholderSheet'
import type { Question } from '@/ui/sheets/askInSheet'
import { Sheet } from '@/ui/sheets/Sheet'
import { spoken } from '@/ui/spoken'
import { useScreen } from '@/ui/theme/theme'
import { AlertForm } from './AlertForm'
import { alertForm } from './alertForm'
import { Head } from './Head'
import type { AlertSubject } from './subject'
import { TokenChoice } from './TokenChoice'
import { useMinimum } from './useMinimum'

/** Sets an alert, or changes the one that there is: `askInSheet(AlertSheet, alert ? { alert } : { type, target })`. */
export function AlertSheet({ answer, ...given }: Question<void> & AlertSubject) {
  const [chosen, setChosen] = useState<AlertSubject>()
  const subject = chosen ?? (given as AlertSubject)
  const form = alertForm(subject, useMinimum(subject))
  const { height } = useScreen()
  const back = chosen && <IconButton icon="IconArrowLeft" label={spoken('back')} onPress={() => setChosen(undefined)} />

  if (!form && subject.type !== OnchainAlertType.ALERT_TOKEN)
    return <PlaceholderSheet title={strings('notification.set_alert')} />
  if (!form) {
    return (
      <Sheet title={strings('notification.select_token')} style={{ height: 0.8 * height, padding: 0, paddingBottom: 0 }}>
        <TokenChoice onChoose={(target) => setChosen({ type: OnchainAlertType.ALERT_TOKEN, target })} />
      </Sheet>
    )
  }
  return (
    <Sheet title={form.title} corner={back} style={{ gap: 12 }}>
      <AlertForm
        key={form.watched.alert_target}
        form={form}
        alert={subject.alert}
        head={<Head watched={form.watched} />}
        onClose={() => answer()}
      />
    </Sheet>
  )
}
