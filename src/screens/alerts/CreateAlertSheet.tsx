import { OnchainAlertType } from '@/data/alerts/records'
import { useFetchOnchainAlert } from '@/data/alerts/useFetchOnchainAlert'
import { strings } from '@/i18n/strings'
import type { Question } from '@/ui/sheets/askInSheet'
import { Sheet } from '@/ui/sheets/Sheet'
import { KindCard } from './KindCard'
import { alertKinds } from './kinds'
import type { AlertSubject } from './subject'

/** Asks which kind of alert the user wants. `createAlert` then opens the sheet for it. */
export function CreateAlertSheet({ answer }: Question<AlertSubject>) {
  const existing = {
    [OnchainAlertType.ALERT_SIGNAL_FEED]: useFetchOnchainAlert(OnchainAlertType.ALERT_SIGNAL_FEED),
    [OnchainAlertType.ALERT_SMART_TRADER_MOVEMENT]: useFetchOnchainAlert(OnchainAlertType.ALERT_SMART_TRADER_MOVEMENT),
    [OnchainAlertType.ALERT_FIRST_TIME_PURCHASE]: useFetchOnchainAlert(OnchainAlertType.ALERT_FIRST_TIME_PURCHASE),
  }
  return (
    <Sheet title={strings('notifications.create_alert_config')} style={{ gap: 12 }}>
      {alertKinds.map((kind) => {
        const alert = existing[kind.type as keyof typeof existing]
        const choose = () => answer(alert ? { alert } : { type: kind.type })
        return <KindCard key={kind.type} kind={kind} isCreated={alert !== undefined} onPress={choose} />
      })}
    </Sheet>
  )
}
