import { OnchainAlertType } from '@/config/domain'
import { onchainAlerts } from '@/data/notification/selectors'
import type { MonitorToken } from '@/data/onchain/records'
import { useAppSelector } from '@/data/useAppSelector'
import { HighlightedToken } from '@/screens/tokens/HighlightedToken'
import { Afresh } from '@/ui/lists/Afresh'

/** A token in a list, with the user's alert on it. */
export function TokenCard({ token }: { token: MonitorToken }) {
  const alert = useAppSelector((state) =>
    onchainAlerts(state).findLast(
      ({ alert_type, alert_target }) => alert_type === OnchainAlertType.ALERT_TOKEN && alert_target === token.symbol,
    ),
  )
  return (
    <Afresh>
      <HighlightedToken token={token} alert={alert} style={{ marginHorizontal: 16 }} />
    </Afresh>
  )
}
