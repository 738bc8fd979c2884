import { EKeyringType } from '@/data/engine/records'
import { accountNameOf, profileOf } from '@/data/user/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { accountDataSelector } from '@/data/wallet/selectors'
import { useNetwork } from '@/screens/wallet/useNetwork'

/** An account's name, avatar and other details to show. */
export function useAccount(accountId: string) {
  const data = useAppSelector(accountDataSelector)[accountId]
  const profile = useAppSelector((state) => profileOf(state, accountId))
  return {
    name: useAppSelector((state) => accountNameOf(state, accountId)),
    avatar: profile?.avatar,
    points: profile?.point ?? 0,
    network: useNetwork(data?.chainId ?? 1),
    isMultiChain: data?.keyringType === EKeyringType.MULTI_CHAIN,
    isBackedUp: data?.isBackUp ?? false,
  }
}
