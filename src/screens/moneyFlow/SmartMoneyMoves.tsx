import { getLatestSmartMoneyFlow } from '@/data/smartTrader/requests'
import { strings } from '@/i18n/strings'
import { useAnswer } from '@/store/useRequest'
import { MoneyFlowScreen } from './MoneyFlowScreen'

/** The latest transactions of smart traders, who usually make a profit. */
export function SmartMoneyMoves() {
  const flow = useAnswer(getLatestSmartMoneyFlow, {})
  return <MoneyFlowScreen title={strings('smart_money_moves.title')} items={flow.record?.items ?? []} request={flow} />
}
