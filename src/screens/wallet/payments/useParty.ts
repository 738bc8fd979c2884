import { selectedAddressSelector } from '@/data/engine/selectors'
import { userInfoSelector } from '@/data/user/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { toLowerCaseEquals } from '@/lib/address'
import type { Party } from './TransferSide'

/** Gives what is known of the owner of an address: of the user himself, his name and picture. */
export function useParty() {
  const own = useAppSelector(selectedAddressSelector)
  const { nickname: name, avatar: logo } = useAppSelector(userInfoSelector).userInfo ?? {}
  return (address = ''): Party => (toLowerCaseEquals(address, own) ? { address, name, logo } : { address })
}
