import { useAppSelector } from '@/data/useAppSelector'
import { oneSpelling } from '@/lib/address'
import { useRequest } from '@/store/useRequest'
import type { OnchainAlertType } from './records'
import { getOnchainAlertByTarget } from './requests'
import { alertByTargetSelector, listedAlertSelector } from './selectors'

/** The user's alert on a target, if there is one, and whether that has been found out. */
export function useAlertOn(alert_type: OnchainAlertType, alert_target: string) {
  // Until it has been looked up, the lists know best; and an old one may be kept under a spelling of its own.
  const listed = useAppSelector((state) => listedAlertSelector(state, { alert_type, alert_target }))
  const target = { alert_type, alert_target: listed?.alert_target ?? oneSpelling(alert_target) }
  const { loading, failed } = useRequest(getOnchainAlertByTarget, target)
  const found = useAppSelector((state) => alertByTargetSelector(state, target))
  // Whoever is just being signed in may have one.
  const isKnown = !loading && failed !== 'signed_out'
  return { alert: found ?? (loading || failed ? listed : undefined), isKnown }
}

/** The user's alert on a target; nothing when there is none, or until that is known. Whole feeds have no target. */
export const useFetchOnchainAlert = (type: OnchainAlertType, target = '0') => useAlertOn(type, target).alert
