import { AppRoute } from '@/config/routes'
import { OnchainAlertType } from '@/data/alerts/records'
import { useFetchOnchainAlert } from '@/data/alerts/useFetchOnchainAlert'
import type { MoneyFlowItem } from '@/data/smartTrader/records'
import { strings } from '@/i18n/strings'
import { AlertSheet } from '@/screens/alerts/AlertSheet'
import type { FeedAlertType } from '@/screens/alerts/subject'
import { SetAlertIcon } from '@/screens/alerts/SetAlertIcon'
import { TransactionItem } from '@/screens/moneyFlow/TransactionItem'
import type { useRequest } from '@/store/useRequest'
import { navigate } from '@/ui/navigation'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'
import { CARD, frame, Strip } from './Strip'

type Flow = ReturnType<typeof useRequest> & { record?: { items: MoneyFlowItem[] } }

export const LatestSmartMoneyMoves = ({ flow }: { flow: Flow }) => (
  <MoneyStrip
    title={strings('feed.latest_sm_txn')}
    flow={flow}
    type={OnchainAlertType.ALERT_SMART_TRADER_MOVEMENT}
    seeAll={() => navigate(AppRoute.SMART_MONEY_MOVES, {})}
    isShort
  />
)

export const LatestFirstTimePurchases = ({ flow }: { flow: Flow }) => (
  <MoneyStrip
    title={strings('feed.top_fresh_txn')}
    flow={flow}
    type={OnchainAlertType.ALERT_FIRST_TIME_PURCHASE}
    seeAll={() => navigate(AppRoute.TOP_FIRST_TIME_PURCHASES, {})}
  />
)

type Props = {
  title: string
  flow: Flow
  /** The alert that reports each new move of this kind. */
  type: FeedAlertType
  seeAll: () => void
  isShort?: boolean
}

/** The ten latest moves of one kind, with a link to all of them. */
function MoneyStrip({ title, flow, type, seeAll, isShort }: Props) {
  const tw = useClasses()
  const alert = useFetchOnchainAlert(type)
  const items = flow.record?.items ?? []
  const card = [tw(frame), CARD] // One array for all items. A new one for each item would defeat their `memo`.
  return (
    <Strip
      title={title}
      onPressTitle={seeAll}
      request={flow}
      action={
        <SetAlertIcon
          edited={Boolean(alert)}
          target={title}
          onPress={() => void askInSheet(AlertSheet, alert ? { alert } : { type })}
        />
      }
    >
      {items.slice(0, 10).map((item, index) => (
        // The hash alone is no unique key: one transaction can be listed for two wallets.
        <TransactionItem key={`${item.txn_hash}_${index}`} transaction={item} isShort={isShort} style={card} />
      ))}
      {items.length > 0 && (
        <Touchable onPress={seeAll} style={tw(`items-center justify-center ${frame} w-24`)}>
          <Text type={TextType.BodyLarge} label={strings('feed.see_all')} twClassName="text-accentPrimary" />
        </Touchable>
      )}
    </Strip>
  )
}
