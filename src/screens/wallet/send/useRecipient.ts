import { useState } from 'react'
import type { AddressBookEntry } from '@/data/engine/chainRecords'
import { selectedChainTypeSelector } from '@/data/engine/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { EChainType } from '@/config/domain'
import { getUtilsByChainType } from '@/wallet/chains/getUtilsByChainType'

type Recipient = {
  address: string
  /** Of the contact that was picked. */
  name?: string
  /** It stands there as somebody, and no longer in a field. */
  isAccepted?: boolean
  isInvalid?: boolean
}
const nobody: Recipient = { address: '' }

/** The person to whom something is sent, as far as he is known. */
export function useRecipient() {
  const chainType = useAppSelector(selectedChainTypeSelector) ?? EChainType.EVM
  const [recipient, setRecipient] = useState(nobody)
  const { address, isAccepted } = recipient
  return {
    ...recipient,
    /** Typed, pasted or scanned: whatever name stood there was another one's. */
    enter: (text: string) => setRecipient({ address: text, isAccepted }),
    pick: (contact: AddressBookEntry) => setRecipient({ address: contact.address, name: contact.name, isAccepted: true }),
    clear: () => setRecipient(nobody),
    /** Says whether the address is one of the selected chain. */
    check() {
      const isValid = getUtilsByChainType(chainType).isValidAddress(address)
      setRecipient({ ...recipient, isAccepted: isAccepted || isValid, isInvalid: !isValid })
      return isValid
    },
  }
}
