import { createAction, createReducer } from '@reduxjs/toolkit'
import { isEqual, uniqBy } from 'es-toolkit'
import { drop, find, keep, type Recent } from '@/data/recent'
import type {
  AlertTarget,
  NotificationRecord,
  NotificationSystemSettings,
  OnchainAlertConfig,
  OnchainAlertData,
  OnchainAlertMethod,
} from './records'
import {
  addOnchainAlertMethod,
  deleteOnchainAlert,
  getAlertList,
  getNotificationList,
  getNotificationSystemSettings,
  getOnchainAlertByTarget,
  getOnchainAlertMethods,
  getTransactionByAlertConfig,
  markNotificationRead,
  markOnchainAlertRead,
  setOnchainAlert,
  toggleOnchainAlertMethod,
  updateNotificationSettings,
} from './requests'
import { keyOfTarget } from './selectors'

/** What one user has been sent and has set up. What has never been fetched is missing. */
export type NotificationAccountState = {
  notificationList?: NotificationRecord[]
  /** Where the next page begins. */
  lastNotificationId?: number
  unReadCount?: number
  notificationSystemSettings?: NotificationSystemSettings
  onchain_alerts?: OnchainAlertConfig[]
  onchain_alerts_is_end?: boolean
  /** What alerts have found: by alert id, and under '' what all have. */
  alertTxns: Recent<OnchainAlertData[]>
  /** The alerts that views have looked up. */
  alertsByTarget: Recent<OnchainAlertConfig>
  /** By the number of the method, as text. */
  alertMethods?: Record<string, OnchainAlertMethod>
  /** Where the method that was added last is verified. */
  verifyLink?: string
}
/** By user id. */
export type NotificationState = Record<number, NotificationAccountState>

/** The badge goes away at once, before the back end knows that all has been read. */
export const clearBadge = createAction<{ userId: number }>('CLEAR_BADGE')

const initialState: NotificationState = {}
const accountOf = (state: NotificationState, { userId }: { userId: number }) =>
  (state[userId] ??= { alertTxns: [], alertsByTarget: [] })

/** Each entry stays where it is and takes the newer value; what is new follows. */
function mergeNotifications(held: NotificationRecord[], page: NotificationRecord[]) {
  const merged = new Map([...held, ...page].map((notification) => [notification.notif_id, notification]))
  return Array.from(merged.values())
}
const targetOf = ({ alert_type, alert_target }: AlertTarget) => ({ alert_type, alert_target })

export const notificationReducer = createReducer(initialState, (on) => {
  on.addCase(getNotificationList.success, (state, { payload, meta }) => {
    const account = accountOf(state, meta)
    const list = meta.isRefresh ? payload : mergeNotifications(account.notificationList ?? [], payload)
    account.notificationList = list
    account.lastNotificationId = payload.at(-1)?.notif_id
    account.unReadCount = list.filter(({ read }) => read === false).length
  })
  on.addCase(markNotificationRead.success, (state, { meta }) => {
    const account = accountOf(state, meta)
    for (const notification of account.notificationList ?? []) notification.read = true
    account.unReadCount = undefined
  })
  on.addCase(clearBadge, (state, { payload }) => {
    accountOf(state, payload).unReadCount = undefined
  })
  on.addCase(getNotificationSystemSettings.success, (state, { payload, meta }) => {
    accountOf(state, meta).notificationSystemSettings = payload
  })
  on.addCase(updateNotificationSettings.success, (state, { meta }) => {
    accountOf(state, meta).notificationSystemSettings = meta.flags
  })

  on.addCase(getAlertList.success, (state, { payload: { items, total_item }, meta }) => {
    const account = accountOf(state, meta)
    const held = meta.isRefresh ? [] : (account.onchain_alerts ?? [])
    const alerts = uniqBy([...held, ...items], ({ alert_id }) => alert_id)
    account.onchain_alerts = alerts
    account.onchain_alerts_is_end = alerts.length === total_item
  })
  on.addCase(getOnchainAlertByTarget.success, (state, { payload: { target, alert }, meta }) => {
    const account = accountOf(state, meta)
    const key = keyOfTarget(target)
    account.alertsByTarget = alert ? keep(account.alertsByTarget, key, alert) : drop(account.alertsByTarget, key)
  })
  on.addCase(setOnchainAlert.success, (state, { payload, meta }) => {
    const account = accountOf(state, meta)
    const held = account.onchain_alerts ?? []
    const earlier = held.find(({ alert_id }) => alert_id === payload.alert_id)
    const others = held.filter(({ alert_id }) => alert_id !== payload.alert_id)
    account.onchain_alerts = [{ ...earlier, ...payload }, ...others]
    account.alertsByTarget = keep(account.alertsByTarget, keyOfTarget(payload), payload)
  })
  on.addCase(deleteOnchainAlert.success, (state, { payload, meta }) => {
    const account = accountOf(state, meta)
    account.onchain_alerts = (account.onchain_alerts ?? []).filter((alert) => !isEqual(targetOf(alert), payload))
    account.alertsByTarget = drop(account.alertsByTarget, keyOfTarget(payload))
  })

  on.addCase(getTransactionByAlertConfig.success, (state, { payload: { alert_id = '', items }, meta }) => {
    const account = accountOf(state, meta)
    const held = meta.isRefresh ? [] : (find(account.alertTxns, alert_id) ?? [])
    const found = uniqBy([...held, ...items], ({ alert_data_id }) => alert_data_id)
    account.alertTxns = keep(account.alertTxns, alert_id, found)
  })
  on.addCase(markOnchainAlertRead.success, (state, { meta }) => {
    for (const { value } of accountOf(state, meta).alertTxns) for (const find of value) find.read = true
  })

  on.addCase(getOnchainAlertMethods.success, (state, { payload, meta }) => {
    accountOf(state, meta).alertMethods = payload
  })
  on.addCase(addOnchainAlertMethod.success, (state, { payload, meta }) => {
    accountOf(state, meta).verifyLink = payload
  })
  on.addCase(toggleOnchainAlertMethod.success, (state, { payload: { method, toggle }, meta }) => {
    const toggled = accountOf(state, meta).alertMethods?.[method]
    if (toggled) toggled.toggle = toggle
  })
})
