import { memo } from 'react'
import { OnchainAlertType } from '@/data/alerts/records'
import { listedAlertSelector } from '@/data/alerts/selectors'
import type { MonitorToken } from '@/data/tokens/records'
import { useAppSelector } from '@/data/useAppSelector'
import { HighlightedToken } from '@/screens/tokens/HighlightedToken'
import { ResetPerRecord } from '@/ui/lists/ResetPerRecord'

/** A token in a list, with the user's alert on it. */
export const TokenCard = memo(function TokenCard({ token }: { token: MonitorToken }) {
  const alert = useAppSelector((state) =>
    listedAlertSelector(state, { alert_type: OnchainAlertType.ALERT_TOKEN, alert_target: token.symbol }),
  )
  return (
    <ResetPerRecord>
      <HighlightedToken token={token} alert={alert} style={{ marginHorizontal: 16 }} />
    </ResetPerRecord>
  )
})
