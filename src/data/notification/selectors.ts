import { selectedAccountUIDSelector } from '@/data/auth/selectors'
import { find } from '@/data/recent'
import type { RootState } from '@/data/state'
import type { AlertTarget, NotificationSystemSettings } from './records'
import type { NotificationAccountState } from './slice'

const nothingKnown: NotificationAccountState = { alertTxns: [], alertsByTarget: [] }
const none: never[] = []
const noSettings: Partial<NotificationSystemSettings> = {}

/** What the selected account's user has been sent and has set up. */
export const accountNotificationsSelector = (state: RootState) =>
  state.notification[selectedAccountUIDSelector(state) ?? 0] ?? nothingKnown

export const notificationListSelector = (state: RootState) => accountNotificationsSelector(state).notificationList ?? none
/** For the badge of the tab: 0 shows none. */
export const unreadNotificationsSelector = (state: RootState) => accountNotificationsSelector(state).unReadCount ?? 0
export const notificationSystemSettingsSelector = (state: RootState) =>
  accountNotificationsSelector(state).notificationSystemSettings ?? noSettings

export const onchainAlerts = (state: RootState) => accountNotificationsSelector(state).onchain_alerts ?? none
/** The back end has no more alerts than are held. */
export const onchainAlertsIsEnd = (state: RootState) => accountNotificationsSelector(state).onchain_alerts_is_end ?? false
export const keyOfTarget = ({ alert_type, alert_target }: AlertTarget) => `${alert_type}_${alert_target}`
/** The alert on a target, as `useFetchOnchainAlert` has found it. */
export const alertByTargetSelector = (state: RootState, target: AlertTarget) =>
  find(accountNotificationsSelector(state).alertsByTarget, keyOfTarget(target))

const noMethods: NonNullable<NotificationAccountState['alertMethods']> = {}
/** How alerts are delivered, by the number of the method as text. */
export const onchainAlertMethodsSelector = (state: RootState) => accountNotificationsSelector(state).alertMethods ?? noMethods

/** What one alert has found, or all of them; missing until the back end has answered. */
export const alertTxnsSelector = (state: RootState, alert_id?: number) =>
  find(accountNotificationsSelector(state).alertTxns, alert_id ?? '')
/** How many of the ten newest finds have not been read. */
export const unreadAlertsSelector = (state: RootState) =>
  (alertTxnsSelector(state) ?? none).slice(0, 10).filter(({ read }) => read === false).length
