import { createReducer } from '@reduxjs/toolkit'
import type { NotificationRecord, NotificationSystemSettings } from './records'
import { getNotificationList, getNotificationSystemSettings, markNotificationRead, updateNotificationSettings } from './requests'

/** The notifications and the settings of one user. Fields that have never been fetched are missing. */
export type NotificationAccountState = {
  notificationList?: NotificationRecord[]
  unReadCount?: number
  /** The id of the newest notification that the user has seen. The back end may not have recorded that yet. */
  readUntil?: number
  notificationSystemSettings?: NotificationSystemSettings
}
/** By user id. */
export type NotificationState = Record<number, NotificationAccountState>

const initialState: NotificationState = {}
const accountOf = (state: NotificationState, { userId }: { userId: number }) => (state[userId] ??= {})

/** Updates known notifications in their place, and appends new ones. */
function mergeNotifications(known: NotificationRecord[], page: NotificationRecord[]) {
  const merged = new Map([...known, ...page].map((notification) => [notification.notif_id, notification]))
  return Array.from(merged.values())
}

const countUnread = ({ notificationList = [], readUntil = 0 }: NotificationAccountState) =>
  notificationList.filter(({ read, notif_id }) => read === false && notif_id > readUntil).length

export const notificationReducer = createReducer(initialState, (on) => {
  on.addCase(getNotificationList.success, (state, { payload, meta }) => {
    const account = accountOf(state, meta)
    const list = meta.isRefresh ? payload : mergeNotifications(account.notificationList ?? [], payload)
    account.notificationList = list
    account.unReadCount = countUnread(account)
  })
  // The badge disappears before the back end has confirmed that all notifications are read, and returns if the request fails.
  on.addCase(markNotificationRead.start, (state, { meta }) => {
    const account = accountOf(state, meta)
    account.readUntil = meta.readUntil
    account.unReadCount = countUnread(account)
  })
  on.addCase(markNotificationRead.error, (state, { meta }) => {
    const account = accountOf(state, meta)
    delete account.readUntil
    account.unReadCount = countUnread(account)
  })
  on.addCase(markNotificationRead.success, (state, { meta }) => {
    const account = accountOf(state, meta)
    for (const notification of account.notificationList ?? []) notification.read ||= notification.notif_id <= meta.readUntil
    account.unReadCount = countUnread(account)
  })
  on.addCase(getNotificationSystemSettings.success, (state, { payload, meta }) => {
    accountOf(state, meta).notificationSystemSettings = payload
  })
  on.addCase(updateNotificationSettings.success, (state, { payload, meta }) => {
    accountOf(state, meta).notificationSystemSettings = payload
  })
})
