import type { LabelOwner } from '@/data/label/records'
import type { OnchainSignal } from '@/data/signals/records'
import type { OnchainTransaction } from '@/data/targets/records'

// Times are Unix seconds.

/** The kinds of alerts, first as numbers and then as texts, which some requests take instead. */
export const OnchainAlertType = {
  ALERT_TOKEN: 1,
  ALERT_WALLET: 2,
  ALERT_ENTITY: 3,
  ALERT_SIGNAL_FEED: 4,
  ALERT_SMART_TRADER_FLOW: 5,
  ALERT_SMART_TRADER_MOVEMENT: 6,
  ALERT_FIRST_TIME_PURCHASE: 7,
  TOKEN: 'token',
  ENTITY: 'entity',
  ADDRESS: 'address',
  SIGNAL: 'signal',
  SMM: 'smm',
  TOP_FIRST_TIME_PURCHASES: 'tftp',
  SMART_TRADER: 'sm',
} as const
export type OnchainAlertType = (typeof OnchainAlertType)[keyof typeof OnchainAlertType]
/** The kinds of alerts that watch a whole feed, and not one target. */
export const OnchainPremiumAlertList: OnchainAlertType[] = [4, 5, 6, 7]

export const OnchainAlertMethodType = { METHOD_APP: 1, METHOD_TELEGRAM: 2, METHOD_EMAIL: 3 } as const
export const OnchainAlertMethodStatus = { NOT_AVAILABLE: 0, VERIFYING: 1, VERIFIED: 2 } as const
/** Careful: 0 means that the method is on. */
export const OnchainAlertMethodToggle = { ON: 0, OFF: 1 } as const

/** What an alert watches. Alerts on a whole feed have the target "0". */
export type AlertTarget = { alert_type: OnchainAlertType; alert_target: string }

/** An alert of the user. The back end keeps one per target. */
export type OnchainAlertConfig = AlertTarget & {
  alert_id: number
  alert_target_name: string
  /** The colour of a label or an entity. */
  alert_target_icon: string
  alert_target_logo_url: string
  /** Whether a label or an entity is the user's own. */
  alert_target_type: LabelOwner
  /** The alert reports amounts in this range of US dollars. If both are 0, the back end decides what to report. */
  min_amount: number
  max_amount?: number
  update_time: number
}

/** A transaction or a signal that matched an alert. */
export type OnchainAlertData = Omit<OnchainAlertConfig, 'min_amount' | 'max_amount' | 'update_time'> & {
  alert_data_id: number
  read: boolean
  txn_data?: OnchainTransaction
  signal_data?: OnchainSignal
}

/** A way to deliver alerts. `toggle` is 0 when it is on. */
export type OnchainAlertMethod = {
  /** An OnchainAlertMethodType. */
  method: number
  /** An OnchainAlertMethodStatus. */
  status: number
  toggle: number
  /** The e-mail address. For Telegram, a value from the back end, which the app sends back when the user activates Telegram. */
  value: string
}

/** A token, an address or an entity for which the back end suggests an alert. */
export type SuggestedAlert = {
  alert_target_type: OnchainAlertType
  alert_target: string
  alert_target_name: string
  alert_target_logo_url: string
  /** The colour of a label or an entity. */
  alert_target_icon: string
  /** How many addresses an entity has. */
  count_address: number
}
