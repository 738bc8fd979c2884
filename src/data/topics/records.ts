// What the user is told about besides his alerts: prices of tokens, dapps, and news by their tags. Times are Unix seconds.

/** Whether a price has to be equal to the given one, greater or less. */
export const ComparisonType = { EQUAL: 0, GREATER_THAN: 1, LESS_THAN: 2 } as const
type ComparisonType = (typeof ComparisonType)[keyof typeof ComparisonType]

export type FollowedToken = { token_id: string; token_name: string; logo_url: string }
/** Waits for the price of a token. */
export type TokenAlert = FollowedToken & {
  alert_id: number
  comparison_type: ComparisonType
  target_price: number
  /** When the alert was made. */
  current_price: number
  create_time: number
}
export type DappAlert = { alert_id: number; dapp_id: number }
/** What one user follows. The service may tell more than is named here. */
export type Topics = { tokens: TokenAlert[]; tags: string[] }
