import { selectedAddressSelector } from '@/data/engine/selectors'
import { getGlobalConfig } from '@/data/general/requests'
import { getPointTransaction, getUserInfo, getUserReferralInfo } from '@/data/user/requests'
import { userInfoSelector } from '@/data/user/selectors'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { renderShortAddress } from '@/lib/address'
import { useQuestSync } from '@/screens/points/quests/useQuestSync'
import { useRequest } from '@/store/useRequest'

export type Me = ReturnType<typeof useMe>

/** The signed-in user. Also loads quests, referrals and points, so that the pages behind this tab open with data. */
export function useMe() {
  const dispatch = useAppDispatch()
  const { userInfo } = useAppSelector(userInfoSelector)
  const address = useAppSelector(selectedAddressSelector)
  const profile = useRequest(getUserInfo)
  const others = [useQuestSync(), useRequest(getUserReferralInfo), useRequest(getPointTransaction)]

  const nickname = userInfo?.nickname ?? ''
  return {
    avatar: userInfo?.avatar,
    nickname,
    /** Undefined while it loads. */
    name: nickname || (profile.loading ? undefined : renderShortAddress(address)),
    /** Undefined while it loads, null when it could not be loaded. */
    points: userInfo?.point ?? (profile.loading ? undefined : null),
    refreshing: profile.refreshing,
    refresh: () => {
      dispatch(getGlobalConfig())
      for (const { refresh } of [profile, ...others]) refresh()
    },
  }
}
