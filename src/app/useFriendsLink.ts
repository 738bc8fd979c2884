import { type NavigationProp, type RouteProp, useNavigation, useRoute } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import { AppRoute, type RouteParams } from '@/config/routes'
import { heldToken } from '@/data/auth/selectors'
import { useAppSelector } from '@/data/useAppSelector'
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
  const [waiting, setWaiting] = useState<string>()
  const isSignedIn = useAppSelector((state) => Boolean(heldToken(state)))
  const next = isGreeted && isSignedIn ? waiting : undefined

  useEffect(() => {
    if (!code) return
    navigation.setParams({ link: undefined }) // The next link takes its place there.
    setWaiting(code)
  }, [code, navigation])

  useEffect(() => {
    if (!next) return
    setWaiting(undefined)
    void askInSheet(ReferralCodeSheet, { code: next }).then((wantsOwnCode) => wantsOwnCode && navigate(AppRoute.REFERRAL))
  }, [next])
}
