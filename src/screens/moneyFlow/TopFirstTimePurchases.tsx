import { getFreshMoneyFlow } from '@/data/smartTrader/requests'
import { strings } from '@/i18n/strings'
import { useAnswer } from '@/store/useRequest'
import { MoneyFlowScreen } from './MoneyFlowScreen'

/** The first purchases of new wallets. */
export function TopFirstTimePurchases() {
  const flow = useAnswer(getFreshMoneyFlow, {})
  return <MoneyFlowScreen title={strings('top_first_time_purchases.title')} items={flow.record?.items ?? []} request={flow} />
}
