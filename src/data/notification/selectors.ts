import { selectedAccountUIDSelector } from '@/data/auth/selectors'
import type { RootState } from '@/data/state'
import type { NotificationAccountState } from './slice'

const emptyAccount: NotificationAccountState = {}
const none: never[] = []

/** The notifications and the settings of the selected account's user. */
const accountNotificationsSelector = (state: RootState) =>
  state.notification[selectedAccountUIDSelector(state) ?? 0] ?? emptyAccount

export const notificationListSelector = (state: RootState) => accountNotificationsSelector(state).notificationList ?? none
/** The number on the tab's badge. With 0 there is no badge. */
export const unreadNotificationsSelector = (state: RootState) => accountNotificationsSelector(state).unReadCount ?? 0
/** Undefined until the settings have been fetched. */
export const notificationSystemSettingsSelector = (state: RootState) =>
  accountNotificationsSelector(state).notificationSystemSettings
