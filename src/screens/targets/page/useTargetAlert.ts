import { NavigationContext } from '@react-navigation/native'
import { useContext, useEffect, useEffectEvent, useRef, useState } from 'react'
import { SubRoute } from '@/config/routes'
import { useAlertOn } from '@/data/alerts/useFetchOnchainAlert'
import { AlertSheet } from '@/screens/alerts/AlertSheet'
import type { NewAlert } from '@/screens/alerts/subject'
import { askInSheet } from '@/ui/sheets/askInSheet'

type Watched = {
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
  const { alert, isKnown } = useAlertOn(subject.type, alertTarget)
  const navigation = useContext(NavigationContext)
  const open = () => void askInSheet(AlertSheet, alert ? { alert } : subject)

  /** The button was pressed before it was known whether there is an alert already. */
  const [isWanted, setIsWanted] = useState(false)
  const isLinked = route === SubRoute.SET_ALERT
  const isReady = alertTarget !== '' && isKnown
  const isDue = isReady && (isLinked || isWanted)
  const isOver = useRef(false)
  const follow = useEffectEvent(() => {
    if ((isWanted || !isOver.current) && navigation?.isFocused()) open()
    if (isLinked) isOver.current = true
    setIsWanted(false)
  })
  useEffect(() => {
    if (isDue) follow()
  }, [isDue])
  return { hasAlert: alert !== undefined, isOpening: isWanted, edit: () => (isReady || failed ? open() : setIsWanted(true)) }
}
