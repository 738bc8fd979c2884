import { NavigationContext, useRoute } from '@react-navigation/native'
import { useContext, useEffect, useEffectEvent, useState } from 'react'
import { SubRoute } from '@/config/routes'
import { useAlertOn } from '@/data/alerts/useFetchOnchainAlert'
import { AlertSheet } from '@/screens/alerts/AlertSheet'
import type { NewAlert } from '@/screens/alerts/subject'
import { askInSheet } from '@/ui/sheets/askInSheet'

export type Watched = {
  /** What a new alert would watch. */
  subject: NewAlert
  /** The token, address or entity by which the back end finds the existing alert. Empty until the page's data has loaded. */
  alertTarget: string
  /** Why the page's data could not be loaded. The user can add an alert all the same. */
  failed?: string
  route?: string
}

/**
 * The user's alert on the page's token, address or entity. A link can also open the alert's sheet, once for each press on the
 * link.
 */
export function useTargetAlert({ subject, alertTarget, failed, route }: Watched) {
  const { alert, isKnown, askAgain } = useAlertOn(subject.type, alertTarget)
  const navigation = useContext(NavigationContext)
  const open = () => void askInSheet(AlertSheet, alert ? { alert } : subject)
  // The sheet also opens after a failed lookup, because it can show that and retry.
  const isReady = Boolean(failed) || (alertTarget !== '' && (isKnown || askAgain !== undefined))

  /** The user or a link has asked for the sheet before it was known whether there is an alert already. */
  const [isAwaited, setIsAwaited] = useState(false)
  const { params } = useRoute()
  const [link, setLink] = useState<object>()
  if (link !== params) {
    setLink(params) // `params` is a new object after each navigation, so the same link can open the sheet again.
    if (route === SubRoute.SET_ALERT) setIsAwaited(true)
  }
  const [turn, setTurn] = useState(0)
  if (isAwaited && isReady) {
    setIsAwaited(false)
    setTurn(turn + 1)
  }
  const follow = useEffectEvent(() => {
    if (navigation?.isFocused()) open()
  })
  useEffect(() => {
    if (turn) follow()
  }, [turn])
  return {
    hasAlert: alert !== undefined,
    isOpening: isAwaited,
    edit: () => (isReady ? open() : setIsAwaited(true)),
  }
}
