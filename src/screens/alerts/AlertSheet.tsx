import { useState } from 'react'
import { OnchainAlertType } from '@/config/domain'
import type { OnchainEntity, OnchainLabel } from '@/data/label/records'
import type { OnchainAlertConfig } from '@/data/alerts/records'
import type { MonitorToken } from '@/data/tokens/records'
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
import { TokenChoice } from './TokenChoice'
import { useMinimum } from './useMinimum'

type Kind = typeof OnchainAlertType
/** They watch a whole feed and have no target. */
export type FeedAlertType = Kind[
  | 'ALERT_SIGNAL_FEED'
  | 'ALERT_SMART_TRADER_FLOW'
  | 'ALERT_SMART_TRADER_MOVEMENT'
  | 'ALERT_FIRST_TIME_PURCHASE']

/** The target of a new alert. Without one the user chooses it first. */
export type NewAlert =
  | {
      type: Kind['ALERT_TOKEN']
      target?: Pick<MonitorToken, 'symbol' | 'name' | 'logo_url'> & Partial<Pick<MonitorToken, 'min_alert_amount'>>
    }
  /** An address without a label has no name. */
  | {
      type: Kind['ALERT_WALLET']
      target?: Pick<OnchainLabel, 'address'> & Partial<Pick<OnchainLabel, 'name' | 'logo_url' | 'icon' | 'address_type'>>
    }
  | {
      type: Kind['ALERT_ENTITY']
      target?: Pick<OnchainEntity, 'name' | 'logo_url' | 'icon'> & { entity_id: string | number; addressCount: number }
    }
  | { type: FeedAlertType }
export type AlertSubject = (NewAlert & { alert?: undefined }) | { alert: OnchainAlertConfig; type?: undefined }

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
