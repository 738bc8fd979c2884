import { selectedAccountUIDSelector } from '@/data/auth/selectors'
import type { RootState } from '@/data/state'
import type { NotificationAccountState } from './slice'

const emptyAccount: NotificationAccountState = {}
const none: never[] = []

/** The notifications and the settings of the selected account's user. */
const accountNotificationsSelector = (state: RootState) =>
  state.notification[selectedAccountUIDSelector(state) ?? 0] ?? emptyAccount

export const notificationListSelector = (state: RootState) => accountNotificationsSelector(state).notificationList ?? none
/** For the badge of the tab: 0 shows none. */
export const unreadNotificationsSelector = (state: RootState) => accountNotificationsSelector(state).unReadCount ?? 0
/** Undefined until it is known. */
export const notificationSystemSettingsSelector = (state: RootState) =>
  accountNotificationsSelector(state).notificationSystemSettings
