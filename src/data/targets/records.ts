import type { OnchainEntity } from '@/data/label/records'
import type { TextKey } from '@/i18n/strings'

// Data about tokens, addresses and entities. Times are Unix seconds and amounts US dollars, unless a comment says otherwise.

/** The progress of the back end's analysis of a transaction. */
export const EVtrAnalyseStatus = { INIT: 0, PENDING: 1, COMPLETED: 2, CANCELLED: 3, FAILED: 4, RUNNING: 5 } as const

/** The group that a search result belongs to. */
export const SEARCH_TARGET_CATEGORY = { TOKEN: 'Token', ENTITY: 'Entity', LABELLED_ADDRESS: 'Labelled Address' } as const

export type AddressBasicInfo = {
  address: string
  /** Empty when the address has no label. */
  name: string
  logo_url: string
  /** An OnchainLabelAddressType. */
  address_type: string
}
export type EntityBasicInfo = Pick<OnchainEntity, 'entity_id' | 'name' | 'logo_url' | 'icon' | 'label_wallets'>

/** By symbol. The balance of a token is the sum of its `balances`. */
export type TokenBalances = Record<string, { token: string; balances: { amount: number; amount_usd: number }[] }>

type Point = [time: number, usd: number]
export type TargetPnl = {
  total_pnl: number
  /** Percent. */
  total_pnl_percentage: number
  realized_pnl: number
  unrealized_pnl: number
  pnl_flow_array: Point[]
  balance_value_array: Point[]
  /** By symbol. */
  pnl_token_dict: Record<string, TokenPnl>
}
export type TokenPnl = {
  /** The amount of the token that was bought, and what it cost. */
  total_bought_token: number
  total_bought_usd: number
  total_sold_token: number
  total_sold_usd: number
  realized_profit: number
  unrealized_profit: number
}

/** A transaction as lists show it. */
export type OnchainTransaction = {
  txn_hash: string
  chain_id: number
  txn_type: string
  from_address: string
  from_name: string
  from_logo: string
  to_address: string
  to_name: string
  to_logo: string
  tokens: TokenMoves
  create_ts: number
  amount_in_usd: number
  /** Only in the results of alerts. `link` opens a page of the app. */
  analyse_data?: { title: string; link: string }
}
/** The amounts that came in and went out, by symbol. Missing or 0 when there were none. */
export type TokenMoves = Record<string, { in_amount?: number; out_amount?: number }>

export type Transfer = { address: string; name: string; logo: string; token: string; amount: number; amount_in_usd: number }
type Ends = Pick<OnchainTransaction, 'from_address' | 'from_name' | 'from_logo' | 'to_address' | 'to_name' | 'to_logo'>
export type TransactionDetail = Ends & {
  txn_hash: string
  txn_ts: number
  chain_id: number
  /** What each address did in the transaction. */
  token_actions: {
    action_address: string
    action_address_name: string
    action_address_logo: string
    action_text: string
    tokens: TokenMoves
  }[]
  from_transfers: Transfer[]
  to_transfers: Transfer[]
  token_transfers: (Ends & Pick<Transfer, 'token' | 'amount' | 'amount_in_usd'>)[]
  /** The transaction's page on the chain's block explorer. */
  txn_link: string
  analyse_data?: {
    status: (typeof EVtrAnalyseStatus)[keyof typeof EVtrAnalyseStatus]
    header?: string
    title: string
    link: string
  }
}

/** A search result. */
export type SuggestedTarget = {
  /** The id of an entity. Other results get a generated id, as a key for the list. */
  id: string | number
  category: string
  name: string
  address?: string
  logo_url: string
  price?: number
  percent_change_24h?: number
  /** How many addresses an entity has. */
  count?: number
  /** Only for transactions. */
  chain_id?: number
  txn_hash?: string
}
export type MatchedTargetSection = {
  /** The category of these results. */
  title: string
  titleKey: TextKey
  data: SuggestedTarget[]
}
