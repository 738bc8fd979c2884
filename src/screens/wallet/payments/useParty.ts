import { engineSelector } from '@/data/engine/selectors'
import { userInfoSelector } from '@/data/user/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { atAddress, toLowerCaseEquals } from '@/lib/address'
import type { Party } from './TransferSide'

/** Gives what is known of the owner of an address: of the user himself his name and picture, of a contact the name. */
export function useParty() {
  const { selectedAddress: own, addressBook } = useAppSelector(engineSelector)
  const { nickname: name, avatar: logo } = useAppSelector(userInfoSelector).userInfo ?? {}
  const contacts = Object.values(addressBook ?? {})
  return (address = ''): Party =>
    toLowerCaseEquals(address, own) ? { address, name, logo } : { address, name: atAddress(contacts, address)?.name }
}
