import { getLatestSmartMoneyFlow } from '@/data/smartTrader/requests'
import { latestSmartMoneyFlowSelector } from '@/data/smartTrader/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { useRequest } from '@/store/useRequest'
import { MoneyFlowScreen } from './MoneyFlowScreen'

/** What those do who usually earn. */
export const SmartMoneyMoves = () => (
  <MoneyFlowScreen
    title={strings('smart_money_moves.title')}
    items={useAppSelector((state) => latestSmartMoneyFlowSelector(state)?.items) ?? []}
    request={useRequest(getLatestSmartMoneyFlow, {})}
  />
)
