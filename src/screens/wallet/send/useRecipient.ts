import { useState } from 'react'
import type { AddressBookEntry } from '@/data/engine/chainRecords'
import { strings } from '@/i18n/strings'
import { useReadPayee } from '@/screens/wallet/useReadPayee'

type Recipient = {
  /** As it was entered, or the address that was found in it. */
  address: string
  /** Of the contact that was picked. */
  name?: string
  /** It stands there as somebody, and no longer in a field. */
  isAccepted?: boolean
  /** What is wrong with it. */
  error?: string
}
const nobody: Recipient = { address: '' }

/** The person to whom something is sent, as far as he is known. */
export function useRecipient(start = '') {
  const readPayee = useReadPayee()
  const read = (text: string): Recipient => {
    const { address, elsewhere: network } = readPayee(text)
    return { address, error: network && strings('payment.other_network', { network }) }
  }
  const [recipient, setRecipient] = useState(() => read(start))
  const { address, isAccepted, error } = recipient
  return {
    ...recipient,
    /** Typed, pasted or scanned: whatever name stood there was another one's. */
    enter: (text: string) => setRecipient({ ...read(text), isAccepted }),
    pick: (contact: AddressBookEntry) => setRecipient({ address: contact.address, name: contact.name, isAccepted: true }),
    clear: () => setRecipient(nobody),
    /** Says whether the address is one of the selected chain. */
    check() {
      const isValid = !error && readPayee(address).isValid
      const fault = isValid ? undefined : (error ?? strings('send_token.invalid_address'))
      setRecipient({ ...recipient, isAccepted: isAccepted || isValid, error: fault })
      return isValid
    },
  }
}
