import { NavigationContext, useRoute } from '@react-navigation/native'
import { useContext, useEffect, useEffectEvent, useState } from 'react'
import { SubRoute } from '@/config/routes'
import { useAlertOn } from '@/data/alerts/useFetchOnchainAlert'
import { AlertSheet } from '@/screens/alerts/AlertSheet'
import type { NewAlert } from '@/screens/alerts/subject'
import { askInSheet } from '@/ui/sheets/askInSheet'

export type Watched = {
  /** What a new alert would be. */
  subject: NewAlert
  /** Empty until it is known whom the page is about. */
  alertTarget: string
  /** Why that is not known. The alert is then on what the subject says. */
  failed?: string
  route?: string
}

/** The user's alert on whom the page is about. A link that wants to set it opens its sheet, once. */
export function useTargetAlert({ subject, alertTarget, failed, route }: Watched) {
  const { alert, isKnown, askAgain } = useAlertOn(subject.type, alertTarget)
  const navigation = useContext(NavigationContext)
  const open = () => void askInSheet(AlertSheet, alert ? { alert } : subject)
  const isReady = Boolean(failed) || (alertTarget !== '' && (isKnown || askAgain !== undefined)) // The sheet says what is lost.

  /** A press, or a link, came before it was known whether there is an alert already. */
  const [isAwaited, setIsAwaited] = useState(false)
  const { params } = useRoute()
  const [link, setLink] = useState<object>()
  if (link !== params) {
    setLink(params) // The same link may be followed again.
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
