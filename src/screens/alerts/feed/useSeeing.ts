import { useEffect, useEffectEvent } from 'react'
import { markOnchainAlertRead } from '@/data/alerts/requests'
import { useFinds } from '@/data/alerts/useFinds'
import { useAppDispatch } from '@/data/useAppSelector'

/** Who opens the list has seen what it begins with. */
export function useSeeing() {
  const dispatch = useAppDispatch()
  const { finds, unread } = useFinds()
  const newest = finds?.[0]
  const mark = useEffectEvent(() => {
    if (newest && unread) dispatch(markOnchainAlertRead({ last_alert_data_id: newest.alert_data_id }))
  })
  const hasRows = newest !== undefined
  useEffect(() => {
    if (hasRows) mark()
  }, [hasRows])
}
