import { OnchainAlertType } from '@/data/alerts/records'
import { minAlertAmountSelector } from '@/data/general/selectors'
import { getMonitorTokens } from '@/data/tokens/requests'
import { useAppSelector } from '@/data/useAppSelector'
import { toLowerCaseEquals } from '@/lib/address'
import { useAnswer } from '@/store/useRequest'
import type { AlertSubject } from './subject'

/** The lowest amount in US dollars from which an alert can report transactions. Each token has its own minimum. */
export function useMinimum(subject: AlertSubject) {
  const general = useAppSelector(minAlertAmountSelector)
  const { record: tokens } = useAnswer(getMonitorTokens)
  const { alert } = subject
  if ((alert?.alert_type ?? subject.type) !== OnchainAlertType.ALERT_TOKEN) return general
  const target = alert || subject.type !== OnchainAlertType.ALERT_TOKEN ? undefined : subject.target
  const listed = tokens?.find((token) => toLowerCaseEquals(token.symbol, alert?.alert_target ?? target?.symbol))
  return target?.min_alert_amount ?? listed?.min_alert_amount
}
