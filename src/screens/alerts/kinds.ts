import { OnchainAlertType } from '@/data/alerts/records'
import type { NameIn, TextKey } from '@/i18n/strings'
import type { Images } from '@/ui/pictures/Images'
import type { NewAlert } from './subject'

const { ALERT_TOKEN, ALERT_WALLET, ALERT_ENTITY, ALERT_SIGNAL_FEED, ALERT_SMART_TRADER_MOVEMENT, ALERT_FIRST_TIME_PURCHASE } =
  OnchainAlertType

type Described = NameIn<'notification'> extends infer Name ? (Name extends `${infer Kind}_desc` ? Kind : never) : never
type AlertKind = {
  type: NewAlert['type']
  titleKey: TextKey
  descriptionKey: TextKey
  picture: keyof typeof Images
  /** The alert watches a whole feed, needs no target and is free. */
  isPremium?: boolean
}

const kind = (
  type: AlertKind['type'],
  name: Described & NameIn<'notification'>,
  picture: AlertKind['picture'],
  isPremium?: boolean,
): AlertKind => ({
  type,
  titleKey: `notification.${name}`,
  descriptionKey: `notification.${name}_desc`,
  picture,
  isPremium,
})

/** The alerts that users can create, in the order of the menu. */
export const alertKinds = [
  kind(ALERT_TOKEN, 'token', 'imgTokenIcon3D'),
  kind(ALERT_WALLET, 'address_label', 'imgLabelIcon'),
  kind(ALERT_ENTITY, 'entity', 'imgEntityIcon'),
  kind(ALERT_SIGNAL_FEED, 'latest_signals', 'imgLatestSignals', true),
  kind(ALERT_SMART_TRADER_MOVEMENT, 'smart_money_moves', 'imgSmartMoneyFlow', true),
  kind(ALERT_FIRST_TIME_PURCHASE, 'top_first_time_purchases', 'imgFirstTimePurchase', true),
]
