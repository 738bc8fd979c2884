import { OnchainAlertType, OnChainSignalPriority, OnchainSignalType } from '@/config/domain'
import { readerOf, type Sent } from '@/data/readerOf'
import type {
  MonitorToken,
  OnchainSignal,
  OnchainTransaction,
  RelatedSignal,
  SignalMoves,
  SmartTraderItem,
  SuggestedAlert,
} from './records'

const readMoves = readerOf<SignalMoves>()({ address_list: [], token_amounts: [], txn_list: [] })
const readRelated = readerOf<RelatedSignal>()({
  title: '',
  description: '',
  signal_type: OnchainSignalType.NORMAL,
  publish_time: 0,
  tags: [],
})
const readPlainSignal = readerOf<OnchainSignal>()({
  title: '',
  description: '',
  content: '',
  signal_type: OnchainSignalType.NORMAL,
  priority: OnChainSignalPriority.NORMAL,
  is_trending: false,
  is_auto_generated: false,
  publish_time: 0,
  tags: [],
  media_data: [],
  related_signals: [],
})

/** Ids come as numbers; routes and links carry them as text. */
const withTextId = <Signal extends { signal_id: unknown }>(signal: Signal) => ({ ...signal, signal_id: String(signal.signal_id) })

export function readSignal(sent: Sent<OnchainSignal>): OnchainSignal {
  const signal = withTextId(readPlainSignal(sent))
  return {
    ...signal,
    txn_data_details: readMoves(sent.txn_data_details ?? {}),
    graph_info: signal.graph_info?.graph_id ? signal.graph_info : undefined,
    related_signals: signal.related_signals.map((related) => withTextId(readRelated(related))),
  }
}

export const readMonitorToken = readerOf<MonitorToken>()({
  name: '',
  logo_url: '',
  price: 0,
  percent_change_24h: 0,
  graph_url: '',
  min_alert_amount: 0,
})

export const readSmartTrader = readerOf<SmartTraderItem>()({ name: '', logo_url: '', signal_count: 0, update_time: 0, tags: [] })

const readSuggestion = readerOf<SuggestedAlert>()({
  alert_target_name: '',
  alert_target_logo_url: '',
  alert_target_icon: '',
  count_address: 0,
})
const { ALERT_TOKEN, ALERT_WALLET, ALERT_ENTITY } = OnchainAlertType
const suggestible: (OnchainAlertType | undefined | null)[] = [ALERT_TOKEN, ALERT_WALLET, ALERT_ENTITY]
/** Leaves out kinds of targets that no card can show. */
export const readSuggestions = (sent: Sent<SuggestedAlert>[]) =>
  sent.filter(({ alert_target_type }) => suggestible.includes(alert_target_type)).map(readSuggestion)

export const readTransaction = readerOf<OnchainTransaction>()({
  txn_type: '',
  from_address: '',
  from_name: '',
  from_logo: '',
  to_address: '',
  to_name: '',
  to_logo: '',
  tokens: {},
  create_ts: 0,
  amount_in_usd: 0,
})
