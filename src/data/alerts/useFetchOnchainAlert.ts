import { useAppSelector } from '@/data/useAppSelector'
import { normalizeAddress } from '@/lib/address'
import { useAnswer } from '@/store/useRequest'
import type { OnchainAlertType } from './records'
import { getOnchainAlertByTarget } from './requests'
import { alertByTargetSelector, listedAlertSelector } from './selectors'

/**
 * The user's alert on a target, if there is one. While `isKnown` is false there may be one, which a new alert would replace.
 * `askAgain` repeats the request, and is only set when it has failed.
 */
export function useAlertOn(alert_type: OnchainAlertType, alert_target: string) {
  // Until the target has been looked up, its alert is taken from the loaded lists. An alert on an address may be saved with
  // another spelling of it, which the request must then use.
  const listed = useAppSelector((state) => listedAlertSelector(state, { alert_type, alert_target }))
  const target = { alert_type, alert_target: listed?.alert_target ?? normalizeAddress(alert_target) }
  const { record, failed, ask } = useAnswer(getOnchainAlertByTarget, target)
  const found = useAppSelector((state) => alertByTargetSelector(state, target))
  const alert = found ?? (record ? undefined : listed)
  const isLost = failed !== undefined && failed !== 'signed_out' // After the sign-in the alert is fetched automatically.
  return { alert, isKnown: alert !== undefined || record !== undefined, askAgain: isLost ? ask : undefined }
}

/** The user's alert on a target, undefined when there is none or while it is not known. Whole feeds have the target '0'. */
export const useFetchOnchainAlert = (type: OnchainAlertType, target = '0') => useAlertOn(type, target).alert
