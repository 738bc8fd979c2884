// What the user follows besides on-chain alerts: token prices, dapps, and news by their tags. Times are Unix seconds.

/** Whether the price must be equal to the target price, above it or below it. */
export const ComparisonType = { EQUAL: 0, GREATER_THAN: 1, LESS_THAN: 2 } as const
type ComparisonType = (typeof ComparisonType)[keyof typeof ComparisonType]

export type FollowedToken = { token_id: string; token_name: string; logo_url: string }
/** An alert on the price of a token. */
export type TokenAlert = FollowedToken & {
  alert_id: number
  comparison_type: ComparisonType
  target_price: number
  /** The price and the time when the alert was created. */
  current_price: number
  create_time: number
}
export type DappAlert = { alert_id: number; dapp_id: number }
/** What one user follows. The back end may send more fields than these. */
export type Topics = { tokens: TokenAlert[]; tags: string[] }
