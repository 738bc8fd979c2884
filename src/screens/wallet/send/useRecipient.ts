import { useState } from 'react'
import type { AddressBookEntry } from '@/data/engine/chainRecords'
import { strings } from '@/i18n/strings'
import { useReadPayee } from '@/screens/wallet/useReadPayee'

type Recipient = {
  /** The text as entered, or the address found in it. */
  address: string
  /** The name of the contact that was picked. */
  name?: string
  /** The recipient is shown as a name and address, no longer as a text field. */
  isAccepted?: boolean
  /** Why the address is not valid. */
  error?: string
}
const noRecipient: Recipient = { address: '' }

/** The recipient of a payment, as entered so far. `start` is the first text. */
export function useRecipient(start = '') {
  const readPayee = useReadPayee()
  const read = (text: string): Recipient => {
    const { address, otherNetwork: network } = readPayee(text)
    return { address, error: network && strings('payment.other_network', { network }) }
  }
  const [recipient, setRecipient] = useState(() => read(start))
  const { address, isAccepted, error } = recipient
  return {
    ...recipient,
    /** For typed, pasted or scanned text. Drops the name, which belonged to the previous address. */
    enter: (text: string) => setRecipient({ ...read(text), isAccepted }),
    pick: (contact: AddressBookEntry) => setRecipient({ address: contact.address, name: contact.name, isAccepted: true }),
    clear: () => setRecipient(noRecipient),
    /** Returns whether the address is valid on the selected chain, and shows an error if not. */
    check() {
      const isValid = !error && readPayee(address).isValid
      const fault = isValid ? undefined : (error ?? strings('send_token.invalid_address'))
      setRecipient({ ...recipient, isAccepted: isAccepted || isValid, error: fault })
      return isValid
    },
  }
}
