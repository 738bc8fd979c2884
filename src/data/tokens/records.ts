// Times are Unix seconds, amounts and prices US dollars, unless a comment says otherwise.

export const MonitorType = { OFF: 0, ON: 1 } as const

export type MonitorToken = {
  symbol: string
  name: string
  logo_url: string
  price: number
  /** Percent. */
  percent_change_24h: number
  /** A picture of its price chart for the last days. */
  graph_url: string
  smart_money_flow_usd?: number
  fresh_money_flow_usd?: number
  /** The number of signals about the token. */
  signal_count: number
  /** Whether the user has an alert on it; missing when the back end doesn't say. */
  is_monitored?: (typeof MonitorType)[keyof typeof MonitorType]
  min_alert_amount: number
}

/** The prices and volumes of a token, in the format of the chart page. */
export type TokenPriceChart = { price_chart_id: number; current_price: number; price_data: unknown[]; volume_data: unknown[] }

/** Prices and volumes in the format of the chart page. */
export type VolumeSeries = { price_data: unknown[]; volume_data: unknown[] }

export type ActiveToken = { token: string; value: number }
export type TopActiveTokens = { top_bought_tokens: ActiveToken[]; top_sold_tokens: ActiveToken[] }

export type TopHolder = {
  address: string
  /** Empty for a holder without a label. */
  name: string
  token: string
  /** In units of the token. */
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
  /** How much of the token the trader still holds. */
  holding_amount: number
  last_txn_time: number
}
