import { getFreshMoneyFlow } from '@/data/smartTrader/requests'
import { freshMoneyFlowSelector } from '@/data/smartTrader/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { useRequest } from '@/store/useRequest'
import { MoneyFlowScreen } from './MoneyFlowScreen'

/** What new wallets buy first. */
export const TopFirstTimePurchases = () => (
  <MoneyFlowScreen
    title={strings('top_first_time_purchases.title')}
    items={useAppSelector((state) => freshMoneyFlowSelector(state)?.items) ?? []}
    request={useRequest(getFreshMoneyFlow, {})}
  />
)
