import { OnchainAlertType } from '@/data/alerts/records'
import { getLabelByAddress } from '@/data/label/requests'
import { useCheck } from '@/ui/forms/useCheck'
import type { AlertSubject } from './subject'

const type = OnchainAlertType.ALERT_WALLET

/**
 * Looks up the label of an address that comes without a name, because a new label would overwrite it. `isLookedUp` stays false if
 * the lookup fails.
 */
export function useLabelLookup(subject: AlertSubject): { subject: AlertSubject; isLookedUp: boolean; isChecking: boolean } {
  const address = subject.type === type && !subject.target?.name ? subject.target?.address : undefined
  const { verdict, isChecking } = useCheck(getLabelByAddress, address ?? '')
  const target = verdict?.find(({ name }) => name)
  return { subject: target ? { type, target } : subject, isLookedUp: verdict !== undefined, isChecking }
}
