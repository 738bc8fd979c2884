import { type NavigationProp, type RouteProp, useNavigation, useRoute } from '@react-navigation/native'
import { useEffect } from 'react'
import type { RouteParams } from '@/config/routes'
import { readCarriedLink } from '@/walletconnect/pairingLink'
import { connectDapp } from '@/walletconnect/running'

/** Connects the dapp whose link has opened the main page. */
export function useDappLink() {
  const navigation = useNavigation<NavigationProp<RouteParams, 'Main'>>()
  const text = useRoute<RouteProp<RouteParams, 'Main'>>().params?.link?.uri
  useEffect(() => {
    if (!text) return
    navigation.setParams({ link: undefined }) // Without this, the page would connect the dapp again whenever it mounts.
    // Some links only bring the app to the front, where the dapp's request is already shown.
    const link = readCarriedLink(text)
    if (link) void connectDapp(link.uri, { isFromApp: true })
  }, [text, navigation])
}
