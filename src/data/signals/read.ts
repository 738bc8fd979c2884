import { OnChainSignalPriority, OnchainSignalType } from '@/config/domain'
import { readerOf, type Sent } from '@/data/readerOf'
import type { OnchainSignal, RelatedSignal, SignalMoves } from './records'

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
