import type { TokenMoves } from '@/data/targets/records'

// Fund-flow graphs. Times are Unix seconds, amounts those of the token where nothing else is said.

/** How far the building of a fund-flow graph is, and of one of its nodes. */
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
  /** May be empty, and so may the picture's address. */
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
  /** What is being done while the graph is built. */
  notes: string[]
  creator: { uid: number; name: string; avatar: string }
  token_infos: Record<string, { price: number; logo_url: string }>
  /** By chain id. A transaction's page is this address with its hash behind it. */
  chain_urls: Record<string, { txn_explorer_url: string }>
  /** By address. */
  vertex_dict: Record<string, GraphVertex>
  edge_list: GraphEdge[]
  /** By symbol: pairs of a time and the price in US dollars. */
  price_chart_data: Record<string, [time: number, usd: number][]>
  /** How many like it. */
  rate: number
  liked: 0 | 1
  /** How the graph's own page draws it. Only that page knows what it means. */
  settings?: unknown
}
/** A graph as the app reads it. Its own page gets the whole answer, just as it came: it may know fields that the app does not. */
export type ReadGraph = Omit<GraphDetail, 'settings'> & { sent: object }

export type GraphVertex = {
  status: (typeof OnchainGraphVertexStatus)[keyof typeof OnchainGraphVertexStatus]
  name: string
  logo: string
  /** An OnchainLabelAddressType. */
  address_type: string
  /** By symbol and chain id. */
  balances: Record<string, Record<string, number>>
  /** Why the address was not looked into: how many transactions and neighbours it would bring. */
  estimated_txn_count?: number
  oversize_txn?: number
  oversize_neighbor?: number
}

/** What one address has sent to another, by symbol. */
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
  /** Of a swap, seen by whoever made it. */
  dex_token_flow?: TokenMoves
}

// What the page that draws the graph works out of it.

/** Transfers of one direction at about one time, as a dot on the price. */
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
/** What came and went at an address, or between two. */
export type FlowInfo = { transactions: FlowDot[]; totalInOut: FlowTotals }
/** In US dollars, and in percent of what was paid: null where that was nothing. */
type GraphPnl = {
  realizedPnLUsd: number
  unrealizedPnLUsd: number
  realizedROI: number | null
  unrealizedROI: number | null
}
export type ExchangeOverviewInfo = FlowInfo & { pnl: GraphPnl }
/** All that two addresses have sent each other. Incoming is what `from_address` has not sent. */
export type GraphLink = GraphEdge & { id: string; inflow_usd: number; outflow_usd: number }

export type GraphGrouping = 'ONE_MINUTE' | 'ONE_HOUR' | 'TWELVE_HOURS' | 'ONE_DAY' | 'THREE_DAYS' | 'ONE_WEEK'
/** What the page is told to draw. `thresholdOption` and `timeRange.type` are codes of the graph's own. */
export type GraphFilter = {
  /** All when missing or empty. */
  tokens?: string[]
  /** A chain id; empty for all. */
  chain?: string
  thresholdOption: number
  customThresholdMin: number
  customThresholdMax: number
  timeRange: { type: number; value: { startTime: number; endTime: number } }
}
