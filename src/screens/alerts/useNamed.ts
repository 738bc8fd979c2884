import { OnchainAlertType } from '@/data/alerts/records'
import { getLabelByAddress } from '@/data/label/requests'
import { useCheck } from '@/ui/forms/useCheck'
import type { AlertSubject } from './subject'

const type = OnchainAlertType.ALERT_WALLET

/**
 * An address that comes without a name can have one all the same, which its page did not know yet. A new name would take the
 * place of that: `isBare` says that there is none, which cannot always be found out.
 */
export function useNamed(subject: AlertSubject): { subject: AlertSubject; isBare: boolean; isChecking: boolean } {
  const address = subject.type === type && !subject.target?.name ? subject.target?.address : undefined
  const { verdict, isChecking } = useCheck(getLabelByAddress, address ?? '')
  const target = verdict?.find(({ name }) => name)
  return { subject: target ? { type, target } : subject, isBare: verdict !== undefined, isChecking }
}
