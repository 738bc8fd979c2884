import type { TokenMoves } from '@/data/targets/records'

// Fund-flow graphs. Times are Unix seconds. Amounts are in units of the token unless their name or comment says otherwise.

/** The progress of building a fund-flow graph, and of one of its nodes. */
export const OnchainGraphStatus = { INIT: 0, PENDING: 1, COMPLETED: 2, CANCELLED: 3, FAILED: 4 } as const
export const OnchainGraphVertexStatus = {
  PENDING: 'pending',
  COMPLETED: 'completed',
  SKIPPED_SPECIAL: 'skip_special',
  SKIPPED_OVERSIZE: 'skip_oversize',
  SKIPPED_OVERLEVEL: 'skip_overlevel',
} as const

/** A graph as lists show it. */
export type GraphCard = {
  graph_id: number
  /** `title` and `thumbnail_url` may be empty. */
  title: string
  thumbnail_url: string
  /** 0 for a graph without a start date. */
  from_ts: number
  update_time: number
  token_list: string[]
  address_list: string[]
}

export type GraphDetail = GraphCard & {
  description: string
  status: (typeof OnchainGraphStatus)[keyof typeof OnchainGraphStatus]
  /** Messages about the progress while the graph is being built. */
  notes: string[]
  creator: { uid: number; name: string; avatar: string }
  token_infos: Record<string, { price: number; logo_url: string }>
  /** By chain id. Followed by a transaction's hash, the URL opens its page in the block explorer. */
  chain_urls: Record<string, { txn_explorer_url: string }>
  /** By address. */
  vertex_dict: Record<string, GraphVertex>
  edge_list: GraphEdge[]
  /** By symbol: pairs of a time and the price in US dollars. */
  price_chart_data: Record<string, [time: number, usd: number][]>
  /** How many users like the graph. */
  rate: number
  liked: 0 | 1
  /** How the web page that draws the graph displays it. The app only passes these settings on. */
  settings?: unknown
}
/**
 * A graph as the app reads it. `sent` is the original answer. The web page that draws the graph gets all of it, and may know more
 * fields than the app.
 */
export type ReadGraph = Omit<GraphDetail, 'settings'> & { sent: object }

export type GraphVertex = {
  status: (typeof OnchainGraphVertexStatus)[keyof typeof OnchainGraphVertexStatus]
  name: string
  logo: string
  /** An OnchainLabelAddressType. */
  address_type: string
  /** By symbol and chain id. */
  balances: Record<string, Record<string, number>>
  /** Set if the graph lacks the transfers of this address, because it has too many transactions or neighbours. */
  estimated_txn_count?: number
  oversize_txn?: number
  oversize_neighbor?: number
}

/** What one address has sent to another. `tokens` is by symbol. */
export type GraphEdge = { from_address: string; to_address: string; tokens: GraphTokens }
export type GraphTokens = Record<string, { txns: GraphTransfer[] }>
export type GraphTransfer = {
  txn_hash: string
  chain_id: number
  txn_ts: number
  from_address: string
  to_address: string
  amount: number
  amount_usd: number
  /** For a swap: the amounts that the trader has sent and received. */
  dex_token_flow?: TokenMoves
}

// The types below are for data that the web page calculates from the graph it draws.

/** Transfers in one direction at about the same time, drawn as one dot on the price chart. */
export type FlowDot = {
  id: string
  isIn: boolean
  point: [timeMs: number, usd: number]
  amount: number
  amount_usd: number
  txns: GraphTransfer[]
}
type FlowTotals = {
  inflow: number
  inflow_usd: number
  outflow: number
  outflow_usd: number
  inflowAvgPrice: number
  outflowAvgPrice: number
}
/** What an address has received and sent, or what two addresses have sent each other. */
export type FlowInfo = { transactions: FlowDot[]; totalInOut: FlowTotals }
/** Profit in US dollars, and in percent of the purchase price. The percentage is null when that price was 0. */
type GraphPnl = {
  realizedPnLUsd: number
  unrealizedPnLUsd: number
  realizedROI: number | null
  unrealizedROI: number | null
}
export type ExchangeOverviewInfo = FlowInfo & { pnl: GraphPnl }
/** All transfers between two addresses. The inflow is what `from_address` has received. */
export type GraphLink = GraphEdge & { id: string; inflow_usd: number; outflow_usd: number }

export type GraphGrouping = 'ONE_MINUTE' | 'ONE_HOUR' | 'TWELVE_HOURS' | 'ONE_DAY' | 'THREE_DAYS' | 'ONE_WEEK'
/** What the web page should draw. `thresholdOption` and `timeRange.type` are codes of that page. */
export type GraphFilter = {
  /** Symbols. Missing or empty means all tokens. */
  tokens?: string[]
  /** A chain id; empty for all. */
  chain?: string
  thresholdOption: number
  customThresholdMin: number
  customThresholdMax: number
  timeRange: { type: number; value: { startTime: number; endTime: number } }
}
