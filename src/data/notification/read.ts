import { LabelOwner } from '@/data/label/records'
import { readSignal, readTransaction } from '@/data/onchain/read'
import { readerOf, type Sent } from '@/data/readerOf'
import type { NotificationRecord, OnchainAlertConfig, OnchainAlertData } from './records'

export const readNotification = readerOf<NotificationRecord>()({
  title: '',
  img_url: '',
  img_thumbnail_url: '',
  create_time: 0,
  deep_link: '',
})

const target = {
  alert_target_name: '',
  alert_target_icon: '',
  alert_target_logo_url: '',
  alert_target_type: LabelOwner.PRIVATE,
}
export const readAlert = readerOf<OnchainAlertConfig>()({ ...target, min_amount: 0, update_time: 0 })

const readPlainAlertData = readerOf<OnchainAlertData>()(target)
export const readAlertData = ({ txn_data, signal_data, ...sent }: Sent<OnchainAlertData>): OnchainAlertData => ({
  ...readPlainAlertData(sent),
  txn_data: txn_data ? readTransaction(txn_data) : undefined,
  signal_data: signal_data ? readSignal(signal_data) : undefined,
})
