import type { TokenMoves } from '@/data/targets/records'
import type { VolumeSeries } from '@/data/tokens/records'

// Times are Unix seconds and amounts US dollars, unless a comment says otherwise.

export type SmartTraderItem = {
  address: string
  name: string
  logo_url: string
  signal_count: number
  update_time: number
  /** The tokens that were traded, and the amounts that were earned. `tag_type` is an OnchainLabelWalletTagType. */
  tags: { tag: string | number; tag_type: number }[]
}

/** A transaction of a smart trader, or of a new wallet. */
export type MoneyFlowItem = {
  /** The trader's address. For an entity, the number of its addresses. */
  address: string
  /** Empty for an address without a label. */
  name: string
  logo: string
  entity_id?: number
  chain_id: number
  txn_hash: string
  txn_type: string
  txn_ts: number
  tokens: TokenMoves
  amount_in_usd: number
  avg_price?: number
  /** 0 also when it is unknown. */
  percent_change: number
}

export type FreshMoneyFlow = { items: MoneyFlowItem[]; volumes: VolumeSeries; total_value: number }
export type SmartMoneyFlow = { items: MoneyFlowItem[]; total_net_flow: number }
