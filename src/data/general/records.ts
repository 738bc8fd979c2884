import type { EChainType, ENetworkType } from '@/config/chainTypes'

/** On iOS some buttons, such as the one for sending, are hidden unless the flag is NORMAL. */
export const ESystemFlag = { NORMAL: 1, DISABLE_DAPP_BUTTON: 2 } as const

/** A chain as the back end describes it. */
export type ChainRecord = { chain_id: number; chain_type: EChainType; name: string; logo_url: string }
export type ListedToken = { symbol: string; name: string; logo_url: string }

/** The node of a chain. The chain itself may be missing in `GlobalConfig`. */
export type RpcRecord = Partial<Omit<ChainRecord, 'chain_id'>> & {
  chain_id: number
  rpc_url: string
  ticker: string
  block_explorer_url?: string
  /** The contract on this chain that reads many balances in one call. */
  balance_contract_address?: string
  network?: ENetworkType
}
export type RpcEntry = RpcRecord & Omit<ChainRecord, 'logo_url'>

/** What features cost, in points. */
export type Pricing = { alert_pricing: number; visualizer_pricing: number }

export type GlobalConfig = {
  chain_list?: ChainRecord[]
  token_list?: ListedToken[]
  system_flag?: (typeof ESystemFlag)[keyof typeof ESystemFlag]
  /** Build numbers. Builds below `min_client_version` must update, builds below `latest_client_version` may. */
  min_client_version?: number
  latest_client_version?: number
  pricing?: Pricing
  supported_languages?: string[]
  /** US dollars. */
  min_alert_amount?: number
}

/** A token that the wallet can list on a chain. */
export type ChainToken = {
  address: string
  symbol: string
  name: string
  decimals: number
  logo?: string
  /** US dollars. */
  price?: number
  type?: string
}

/** The market data of a token. Prices are US dollars, amounts whole tokens. */
export type TokenConfig = {
  price: number
  market_cap: number
  /** Percent. */
  percent_change_24h?: number
  circulating_supply?: number
  max_supply?: number
  chain_configs: Record<string, { contract_address: string }>
  has_cex_chart?: boolean
  has_dex_chart?: boolean
}

/** Prices in gwei. A chain may lack some of them. */
export type GasPrice = { safe_gas_price?: string; propose_gas_price?: string; fast_gas_price?: string }
