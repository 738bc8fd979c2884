import { NavigationContext } from '@react-navigation/native'
import { useContext, useEffect, useEffectEvent, useRef } from 'react'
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
  route?: string
}

/** The user's alert on whom the page is about. A link that wants to set it opens its sheet, once. */
export function useTargetAlert({ subject, alertTarget, route }: Watched) {
  const { alert, isKnown } = useAlertOn(subject.type, alertTarget)
  const navigation = useContext(NavigationContext)
  const edit = () => void askInSheet(AlertSheet, alert ? { alert } : subject)

  const isDue = route === SubRoute.SET_ALERT && alertTarget !== '' && isKnown
  const isOver = useRef(false)
  const follow = useEffectEvent(() => {
    if (!isOver.current && navigation?.isFocused()) edit()
    isOver.current = true
  })
  useEffect(() => {
    if (isDue) follow()
  }, [isDue])
  return { hasAlert: alert !== undefined, edit }
}
