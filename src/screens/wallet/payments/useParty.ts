import { engineSelector } from '@/data/engine/selectors'
import { userInfoSelector } from '@/data/user/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { findByAddress, toLowerCaseEquals } from '@/lib/address'
import type { Party } from './TransferSide'

/** Returns a function that describes the owner of an address: the user's own name and picture, or a contact's name. */
export function useParty() {
  const { selectedAddress: own, addressBook } = useAppSelector(engineSelector)
  const { nickname: name, avatar: logo } = useAppSelector(userInfoSelector).userInfo ?? {}
  const contacts = Object.values(addressBook ?? {})
  return (address = ''): Party =>
    toLowerCaseEquals(address, own) ? { address, name, logo } : { address, name: findByAddress(contacts, address)?.name }
}
