import { useAlertOn } from '@/data/alerts/useFetchOnchainAlert'
import { OnchainAlertType } from '@/data/alerts/records'
import { watchedBy } from './formFor'
import type { AlertSubject } from './subject'

/**
 * Looks up whether the target already has an alert, because a new one would overwrite it. There is nothing to look up while the
 * user edits an alert, or has not chosen a target yet.
 */
export function useExistingAlert(subject: AlertSubject) {
  const watched = subject.alert ? undefined : watchedBy(subject)
  const { alert, isKnown, askAgain } = useAlertOn(
    watched?.alert_type ?? OnchainAlertType.ALERT_TOKEN,
    watched?.alert_target ?? '',
  )
  if (!watched) return { subject, isKnown: true }
  return { subject: alert ? { alert } : subject, isKnown, askAgain }
}
