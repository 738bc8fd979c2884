import { OnchainAlertType, OnChainSignalPriority, OnchainSignalType } from '@/config/domain'
import { byName, listOf, number, readerOf, text, textOrNumber } from '@/data/readerOf'
import type {
  MonitorToken,
  OnchainSignal,
  OnchainTransaction,
  RelatedSignal,
  SignalGraph,
  SignalMoves,
  SignalTag,
  SmartTraderItem,
  SuggestedAlert,
  TokenMoves,
} from './records'

const readTags = listOf(readerOf<SignalTag>()({ tag: text, tag_type: number }, {}))
const readMoves = readerOf<SignalMoves>()(
  {},
  {
    address_list: listOf(readerOf<SignalMoves['address_list'][number]>()({ address: text }, { logo_url: '', external_link: '' })),
    token_amounts: listOf(readerOf<SignalMoves['token_amounts'][number]>()({ token: text }, { amount: 0 })),
    txn_list: listOf(
      readerOf<SignalMoves['txn_list'][number]>()(
        { from_address: text, to_address: text },
        { from_logo_url: '', to_logo_url: '', txn_ts: 0, external_link: '' },
      ),
    ),
  },
)
const readGraph = readerOf<SignalGraph>()({ graph_id: number }, { graph_thumbnail_url: '', title: '', sync_time: 0 })
const common = { title: '', description: '', signal_type: OnchainSignalType.NORMAL, publish_time: 0, tags: readTags }
// Ids come as numbers; routes and links carry them as text.
const readRelated = readerOf<RelatedSignal>()({ signal_id: text }, common)
export const readSignal = readerOf<OnchainSignal>()(
  { signal_id: text },
  {
    ...common,
    content: '',
    priority: OnChainSignalPriority.NORMAL,
    is_trending: false,
    is_auto_generated: false,
    media_data: listOf(text),
    txn_data_details: readMoves,
    graph_info: (sent) => {
      const graph = readGraph(sent)
      return graph?.graph_id ? graph : undefined
    },
    related_signals: listOf(readRelated),
  },
)

export const readMonitorToken = readerOf<MonitorToken>()(
  { symbol: text },
  {
    name: '',
    logo_url: '',
    price: 0,
    percent_change_24h: 0,
    graph_url: '',
    smart_money_flow_usd: number,
    fresh_money_flow_usd: number,
    is_monitored: number,
    min_alert_amount: 0,
  },
)

export const readMarks = listOf(readerOf<SmartTraderItem['tags'][number]>()({ tag: textOrNumber, tag_type: number }, {}))
export const readSmartTrader = readerOf<SmartTraderItem>()(
  { address: text },
  { name: '', logo_url: '', signal_count: 0, update_time: 0, tags: readMarks },
)

const { ALERT_TOKEN, ALERT_WALLET, ALERT_ENTITY } = OnchainAlertType
/** No card can show other kinds of targets. */
const suggestible: OnchainAlertType[] = [ALERT_TOKEN, ALERT_WALLET, ALERT_ENTITY]
export const readSuggestion = readerOf<SuggestedAlert>()(
  { alert_target: text, alert_target_type: (sent) => suggestible.find((type) => type === sent) },
  { alert_target_name: '', alert_target_logo_url: '', alert_target_icon: '', count_address: 0 },
)

export const readTokenMoves = byName(readerOf<TokenMoves[string]>()({}, { in_amount: number, out_amount: number }))
export const readTransaction = readerOf<OnchainTransaction>()(
  { txn_hash: text, chain_id: number },
  {
    txn_type: '',
    from_address: '',
    from_name: '',
    from_logo: '',
    to_address: '',
    to_name: '',
    to_logo: '',
    tokens: readTokenMoves,
    create_ts: 0,
    amount_in_usd: 0,
    analyse_data: readerOf<NonNullable<OnchainTransaction['analyse_data']>>()({ title: text, link: text }, {}),
  },
)
