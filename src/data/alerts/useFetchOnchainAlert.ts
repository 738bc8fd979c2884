import type { OnchainAlertType } from '@/config/domain'
import { useAppSelector } from '@/data/useAppSelector'
import { useRequest } from '@/store/useRequest'
import { getOnchainAlertByTarget } from './requests'
import { alertByTargetSelector } from './selectors'

/** The user's alert on a target; nothing when there is none, or until that is known. Whole feeds have no target. */
export function useFetchOnchainAlert(alert_type: OnchainAlertType, alert_target = '0') {
  const target = { alert_type, alert_target }
  useRequest(getOnchainAlertByTarget, target)
  return useAppSelector((state) => alertByTargetSelector(state, target))
}
