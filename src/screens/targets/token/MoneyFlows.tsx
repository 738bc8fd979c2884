import type { ReactElement } from 'react'
import { View } from 'react-native'
import type { MoneyFlowItem } from '@/data/smartTrader/records'
import { getFreshMoneyFlow, getLatestSmartMoneyFlow } from '@/data/smartTrader/requests'
import { formatMoneyNumber } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import { Chart } from '@/screens/charts/Chart'
import { TransactionItem } from '@/screens/moneyFlow/TransactionItem'
import { SubjectCard } from '@/screens/targets/page/SubjectCard'
import { Figure } from '@/screens/targets/page/Figure'
import { TabCardList } from '@/screens/targets/page/TabList'
import { useAnswer, type useRequest } from '@/store/useRequest'
import { TextType } from '@/ui/text/TextType'
import { Legend } from './Legend'

/** What smart traders, who usually make a profit, do with a token. */
export function SmartMoney({ token }: { token: string }) {
  const flow = useAnswer(getLatestSmartMoneyFlow, { token })
  const { items = [], total_net_flow = 0 } = flow.record ?? {}
  return (
    <Moves items={items} request={flow}>
      <SubjectCard>
        <Total value={formatMoneyNumber(total_net_flow)} />
      </SubjectCard>
    </Moves>
  )
}

/** The first purchases of a token by new wallets. */
export function FirstPurchases({ token }: { token: string }) {
  const flow = useAnswer(getFreshMoneyFlow, { token })
  const { items = [], total_value = 0, volumes } = flow.record ?? {}
  return (
    <Moves items={items} request={flow}>
      <SubjectCard>
        {total_value ? <Total value={formatMoneyNumber(total_value)} /> : null}
        <Legend of={['price', 'volume']} />
        <Chart page="volume" label={strings('token_page.volume')} data={volumes} style={{ height: 224 }} />
      </SubjectCard>
    </Moves>
  )
}

const Total = ({ value }: { value: string }) => (
  <Figure title={strings('token_page.total_net_value')} type={TextType.BodyXXLargeBold} value={value} />
)

type Props = { items: MoneyFlowItem[]; request: ReturnType<typeof useRequest>; children: ReactElement }

const Moves = ({ items, request, children }: Props) => (
  <TabCardList
    isWhole
    data={items}
    request={request}
    keyOf={({ txn_hash }) => txn_hash}
    renderItem={(item) => <TransactionItem transaction={item} />}
    header={items.length ? <View style={{ marginHorizontal: 16, marginBottom: 12 }}>{children}</View> : undefined}
    empty={strings('token_page.no_data')}
  />
)
