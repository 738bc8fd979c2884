import { type NavigationProp, type RouteProp, useNavigation, useRoute } from '@react-navigation/native'
import { useEffect } from 'react'
import { AppRoute, type RouteParams } from '@/config/routes'
import { heldToken } from '@/data/auth/selectors'
import { friendsCodeSelector, holdFriendsCode } from '@/data/onboarding/slice'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { ReferralCodeSheet } from '@/screens/points/ReferralCodeSheet'
import { navigate } from '@/ui/navigation'
import { askInSheet } from '@/ui/sheets/askInSheet'

/**
 * Claims the code of the friend whose link has opened the main page, once: as soon as somebody is signed in and has been
 * greeted. The link is often what has brought them here.
 */
export function useFriendsLink(isGreeted: boolean) {
  const navigation = useNavigation<NavigationProp<RouteParams, 'Main'>>()
  const code = useRoute<RouteProp<RouteParams, 'Main'>>().params?.link?.code
  const isSignedIn = useAppSelector((state) => Boolean(heldToken(state)))
  const canClaim = isGreeted && isSignedIn
  const dispatch = useAppDispatch()
  const held = useAppSelector(friendsCodeSelector)
  useEffect(() => {
    if (!code) return
    dispatch(holdFriendsCode(code))
    navigation.setParams({ link: undefined }) // The next link takes its place there.
  }, [code, dispatch, navigation])
  useEffect(() => {
    if (!held || !canClaim) return
    dispatch(holdFriendsCode(undefined))
    void claim(held)
  }, [held, canClaim, dispatch])
}

async function claim(code: string) {
  const wantsOwnCode = await askInSheet(ReferralCodeSheet, { code })
  if (wantsOwnCode) navigate(AppRoute.REFERRAL)
}
