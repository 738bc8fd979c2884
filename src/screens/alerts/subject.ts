import type { OnchainAlertConfig, OnchainAlertType } from '@/data/alerts/records'
import type { OnchainEntity, OnchainLabel } from '@/data/label/records'
import type { MonitorToken } from '@/data/tokens/records'

type Kind = typeof OnchainAlertType
/** Alerts that watch a whole feed and have no target. */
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
/** What the alert sheet is opened for: a new alert, or an existing one. */
export type AlertSubject = (NewAlert & { alert?: undefined }) | { alert: OnchainAlertConfig; type?: undefined }
