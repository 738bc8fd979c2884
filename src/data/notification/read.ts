import { NotificationFlag, OnchainAlertMethodStatus, OnchainAlertMethodToggle, type OnchainAlertType } from '@/config/domain'
import { LabelOwner } from '@/data/label/records'
import { readSignal, readTransaction } from '@/data/onchain/read'
import { number, readerOf, text, textOrNumber } from '@/data/readerOf'
import type {
  NotificationRecord,
  NotificationSystemSettings,
  OnchainAlertConfig,
  OnchainAlertData,
  OnchainAlertMethod,
} from './records'

export const readNotification = readerOf<NotificationRecord>()(
  { notif_id: number },
  { title: '', img_url: '', img_thumbnail_url: '', create_time: 0, read: true, deep_link: '' },
)

const needed = {
  alert_id: number,
  alert_type: (sent: unknown) => textOrNumber(sent) as OnchainAlertType | undefined,
  alert_target: text,
}
const target = {
  alert_target_name: '',
  alert_target_icon: '',
  alert_target_logo_url: '',
  alert_target_type: LabelOwner.PRIVATE,
}
export const readAlert = readerOf<OnchainAlertConfig>()(needed, { ...target, min_amount: 0, update_time: 0 })
export const readAlertData = readerOf<OnchainAlertData>()(
  { ...needed, alert_data_id: number },
  { ...target, read: true, txn_data: readTransaction, signal_data: readSignal },
)

export const readMethod = readerOf<OnchainAlertMethod>()(
  {},
  { status: OnchainAlertMethodStatus.NOT_AVAILABLE, toggle: OnchainAlertMethodToggle.OFF, value: '' },
)

export const readSettings = readerOf<NotificationSystemSettings>()(
  { new_token_notif_flag: number },
  {
    new_feature_notif_flag: NotificationFlag.NORMAL,
    daily_notif_flag: NotificationFlag.NORMAL,
    redeem_notif_flag: NotificationFlag.NORMAL,
  },
)
