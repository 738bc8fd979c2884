import type { OnchainAlertType } from '@/config/domain'
import type { LabelOwner } from '@/data/label/records'
import type { OnchainSignal } from '@/data/signals/records'
import type { OnchainTransaction } from '@/data/targets/records'

// Times are Unix seconds.

/** What an alert watches. Alerts on a whole feed have the target "0". */
export type AlertTarget = { alert_type: OnchainAlertType; alert_target: string }

/** An alert of the user. The back end keeps one for each target. */
export type OnchainAlertConfig = AlertTarget & {
  alert_id: number
  alert_target_name: string
  /** The colour of a label or an entity. */
  alert_target_icon: string
  alert_target_logo_url: string
  /** Whether a label or an entity is the user's own. */
  alert_target_type: LabelOwner
  /** US dollars; the service decides when both are 0. */
  min_amount: number
  max_amount?: number
  update_time: number
}

/** A transaction or a signal that an alert has found. */
export type OnchainAlertData = Omit<OnchainAlertConfig, 'min_amount' | 'max_amount' | 'update_time'> & {
  alert_data_id: number
  read: boolean
  txn_data?: OnchainTransaction
  signal_data?: OnchainSignal
}

/** A way by which alerts are delivered. Mind the toggle: 0 is on. */
export type OnchainAlertMethod = {
  /** An OnchainAlertMethodType. */
  method: number
  /** An OnchainAlertMethodStatus. */
  status: number
  toggle: number
  /** The e-mail address; for Telegram what the back end wants to get back. */
  value: string
}

/** A target that the back end suggests to watch: a token, an address or an entity. */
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
