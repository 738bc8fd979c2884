import { useAlertOn } from '@/data/alerts/useFetchOnchainAlert'
import { OnchainAlertType } from '@/data/alerts/records'
import { watchedBy } from './formFor'
import type { AlertSubject } from './subject'

/**
 * The alert that a target has already: a new one would take its place. Who has come to change one, or still chooses, has nothing to
 * wait for.
 */
export function useHeld(subject: AlertSubject) {
  const watched = subject.alert ? undefined : watchedBy(subject)
  const { alert, isKnown, askAgain } = useAlertOn(
    watched?.alert_type ?? OnchainAlertType.ALERT_TOKEN,
    watched?.alert_target ?? '',
  )
  if (!watched) return { subject, isKnown: true }
  return { subject: alert ? { alert } : subject, isKnown, askAgain }
}
