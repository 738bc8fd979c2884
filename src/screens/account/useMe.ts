import { useIsFocused } from '@react-navigation/native'
import { selectedAddressSelector } from '@/data/engine/selectors'
import { getGlobalConfig } from '@/data/general/requests'
import { getPointTransaction, getUserInfo, getUserReferralInfo, syncQuestWithoutDebounce } from '@/data/user/requests'
import { userInfoSelector } from '@/data/user/selectors'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { renderShortAddress } from '@/lib/address'
import { useRequest } from '@/store/useRequest'
import { usePolling } from '@/ui/usePolling'

const QUESTS_MS = 5000

export type Me = ReturnType<typeof useMe>

/** Who is signed in, kept up to date while the tab is in front, with what the pages behind it begin with. */
export function useMe() {
  const dispatch = useAppDispatch()
  const { userInfo } = useAppSelector(userInfoSelector)
  const address = useAppSelector(selectedAddressSelector)
  const profile = useRequest(getUserInfo)
  const quests = useRequest(syncQuestWithoutDebounce)
  const others = [quests, useRequest(getUserReferralInfo), useRequest(getPointTransaction)]
  usePolling(quests.renew, QUESTS_MS, useIsFocused())

  const nickname = userInfo?.nickname ?? ''
  return {
    avatar: userInfo?.avatar,
    nickname,
    /** Nothing while it is being asked for. */
    name: nickname || (profile.loading ? undefined : renderShortAddress(address)),
    /** The same; null when there is no answer. */
    points: userInfo?.point ?? (profile.loading ? undefined : null),
    refreshing: profile.refreshing,
    refresh: () => {
      dispatch(getGlobalConfig())
      for (const { refresh } of [profile, ...others]) refresh()
    },
  }
}
