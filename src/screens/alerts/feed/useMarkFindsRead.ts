import { useEffect, useEffectEvent } from 'react'
import { markOnchainAlertRead } from '@/data/alerts/requests'
import { useFinds } from '@/data/alerts/useFinds'
import { useAppDispatch } from '@/data/useAppSelector'

/** Marks all finds up to the newest as read when the list first shows rows. */
export function useMarkFindsRead() {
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
