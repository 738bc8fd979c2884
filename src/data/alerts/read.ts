import { OnchainAlertType } from '@/config/domain'
import { LabelOwner } from '@/data/label/records'
import { readSignal } from '@/data/signals/read'
import { readTransaction } from '@/data/targets/readTransaction'
import { pagesOf } from '@/data/pages'
import { readerOf, type Sent } from '@/data/readerOf'
import type { OnchainAlertConfig, OnchainAlertData, SuggestedAlert } from './records'

const target = {
  alert_target_name: '',
  alert_target_icon: '',
  alert_target_logo_url: '',
  alert_target_type: LabelOwner.PRIVATE,
}
export const readAlert = readerOf<OnchainAlertConfig>()({ ...target, min_amount: 0, update_time: 0 })

const readPlainAlertData = readerOf<OnchainAlertData>()(target)
const readAlertData = ({ txn_data, signal_data, ...sent }: Sent<OnchainAlertData>): OnchainAlertData => ({
  ...readPlainAlertData(sent),
  txn_data: txn_data ? readTransaction(txn_data) : undefined,
  signal_data: signal_data ? readSignal(signal_data) : undefined,
})

const PAGE = 30
export const alertPages = pagesOf(PAGE, readAlert, ({ alert_id }) => alert_id)
export const findPages = pagesOf(PAGE, readAlertData, ({ alert_data_id }) => alert_data_id)

const readSuggestion = readerOf<SuggestedAlert>()({
  alert_target_name: '',
  alert_target_logo_url: '',
  alert_target_icon: '',
  count_address: 0,
})
const { ALERT_TOKEN, ALERT_WALLET, ALERT_ENTITY } = OnchainAlertType
const suggestible: (OnchainAlertType | undefined | null)[] = [ALERT_TOKEN, ALERT_WALLET, ALERT_ENTITY]
/** Leaves out kinds of targets that no card can show. */
export const readSuggestions = (sent: Sent<SuggestedAlert>[]) =>
  sent.filter(({ alert_target_type }) => suggestible.includes(alert_target_type)).map(readSuggestion)
