import { type NavigationProp, type RouteProp, useNavigation, useRoute } from '@react-navigation/native'
import { useEffect, useRef } from 'react'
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
  const isSignedIn = useAppSelector((state) => Boolean(heldToken(state)))
  const canClaim = isGreeted && isSignedIn
  const waiting = useRef<string>(undefined)
  useEffect(() => {
    if (code) {
      waiting.current = code
      navigation.setParams({ link: undefined }) // The next link takes its place there.
    }
    if (!waiting.current || !canClaim) return
    void claim(waiting.current)
    waiting.current = undefined
  }, [code, canClaim, navigation])
}

async function claim(code: string) {
  const wantsOwnCode = await askInSheet(ReferralCodeSheet, { code })
  if (wantsOwnCode) navigate(AppRoute.REFERRAL)
}
