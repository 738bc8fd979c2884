import { type NavigationProp, type RouteProp, useNavigation, useRoute } from '@react-navigation/native'
import { useEffect } from 'react'
import { AppRoute, type RouteParams } from '@/config/routes'
import { validToken } from '@/data/auth/selectors'
import { friendsCodeSelector, setFriendsCode } from '@/data/onboarding/slice'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { ReferralCodeSheet } from '@/screens/points/ReferralCodeSheet'
import { navigate } from '@/ui/navigation'
import { askInSheet } from '@/ui/sheets/askInSheet'

/**
 * Claims the referral code in a friend's link once the user is signed in and has seen the onboarding slides. Such a link is
 * often what makes people install the app.
 */
export function useFriendsLink(isOnboarded: boolean) {
  const navigation = useNavigation<NavigationProp<RouteParams, 'Main'>>()
  const code = useRoute<RouteProp<RouteParams, 'Main'>>().params?.link?.code
  const isSignedIn = useAppSelector((state) => Boolean(validToken(state)))
  const canClaim = isOnboarded && isSignedIn
  const dispatch = useAppDispatch()
  const pendingCode = useAppSelector(friendsCodeSelector)
  useEffect(() => {
    if (!code) return
    dispatch(setFriendsCode(code))
    navigation.setParams({ link: undefined }) // Without this, opening the same link again would do nothing.
  }, [code, dispatch, navigation])
  useEffect(() => {
    if (!pendingCode || !canClaim) return
    dispatch(setFriendsCode(undefined))
    void claim(pendingCode)
  }, [pendingCode, canClaim, dispatch])
}

async function claim(code: string) {
  const wantsOwnCode = await askInSheet(ReferralCodeSheet, { code })
  if (wantsOwnCode) navigate(AppRoute.REFERRAL)
}
