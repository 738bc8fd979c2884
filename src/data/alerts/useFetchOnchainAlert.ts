import { useAppSelector } from '@/data/useAppSelector'
import { oneSpelling } from '@/lib/address'
import { useAnswer } from '@/store/useRequest'
import type { OnchainAlertType } from './records'
import { getOnchainAlertByTarget } from './requests'
import { alertByTargetSelector, listedAlertSelector } from './selectors'

/**
 * The user's alert on a target, if there is one. Until `isKnown` nobody may take the lack of it for "none": a new one would take the
 * place of that which there is. `askAgain` is there when it could not be found out.
 */
export function useAlertOn(alert_type: OnchainAlertType, alert_target: string) {
  // Until it has been looked up, the lists know best; and an old one may be kept under a spelling of its own.
  const listed = useAppSelector((state) => listedAlertSelector(state, { alert_type, alert_target }))
  const target = { alert_type, alert_target: listed?.alert_target ?? oneSpelling(alert_target) }
  const { record, failed, ask } = useAnswer(getOnchainAlertByTarget, target)
  const found = useAppSelector((state) => alertByTargetSelector(state, target))
  const alert = found ?? (record ? undefined : listed)
  const isLost = failed !== undefined && failed !== 'signed_out' // Whoever is just being signed in may have one.
  return { alert, isKnown: alert !== undefined || record !== undefined, askAgain: isLost ? ask : undefined }
}

/** The user's alert on a target; nothing when there is none, or until that is known. Whole feeds have no target. */
export const useFetchOnchainAlert = (type: OnchainAlertType, target = '0') => useAlertOn(type, target).alert
