// Times are Unix seconds, amounts and prices US dollars where nothing else is said.

export const MonitorType = { OFF: 0, ON: 1 } as const

export type MonitorToken = {
  symbol: string
  name: string
  logo_url: string
  price: number
  /** Percent. */
  percent_change_24h: number
  /** The drawing of its last days. */
  graph_url: string
  /** Missing when there is none. */
  smart_money_flow_usd?: number
  fresh_money_flow_usd?: number
  /** How many signals are about it. */
  signal_count: number
  /** Whether the user has an alert on it; missing when the back end doesn't say. */
  is_monitored?: (typeof MonitorType)[keyof typeof MonitorType]
  min_alert_amount: number
}

/** The prices and volumes of a token, as the chart page takes them. */
export type TokenPriceChart = { price_chart_id: number; current_price: number; price_data: unknown[]; volume_data: unknown[] }

/** Prices and volumes as the chart page takes them. */
export type VolumeSeries = { price_data: unknown[]; volume_data: unknown[] }

export type ActiveToken = { token: string; value: number }
export type TopActiveTokens = { top_bought_tokens: ActiveToken[]; top_sold_tokens: ActiveToken[] }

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
