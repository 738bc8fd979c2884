import type { TokenMoves } from '@/data/onchain/records'

// Times are Unix seconds, amounts US dollars where nothing else is said.

export type ActiveToken = { token: string; value: number }
export type TopActiveTokens = { top_bought_tokens: ActiveToken[]; top_sold_tokens: ActiveToken[] }

/** A transaction of a smart trader, or of a new wallet. */
export type MoneyFlowItem = {
  /** Who traded; of an entity, how many addresses it has. */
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
  /** Missing when there is none. */
  avg_price?: number
  /** 0 when there is none. */
  percent_change: number
}

/** Prices and volumes as the chart page takes them. */
export type VolumeSeries = { price_data: unknown[]; volume_data: unknown[] }
export type FreshMoneyFlow = { items: MoneyFlowItem[]; volumes: VolumeSeries; total_value: number }
export type SmartMoneyFlow = { items: MoneyFlowItem[]; total_net_flow: number }

export type TopHolder = {
  address: string
  /** Empty for a holder without a label. */
  name: string
  token: string
  /** Of the token. */
  balance: number
  balance_in_usd: number
  is_smart_contract: boolean
}
export type TopTrader = {
  address: string
  name: string
  logo: string
  token: string
  pnl: number
  /** What is left of the token. */
  holding_amount: number
  last_txn_time: number
}
