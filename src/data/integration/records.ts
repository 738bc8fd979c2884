// Times are Unix seconds. Where a time, a limit or a count is missing or 0, there is none.

/** Lets the user's own programs read the service's data. */
export type ApiKey = { key_id: number; key_name: string; key_value: string; create_time: number }

export type IntegrationGeneralInfo = {
  api_keys: ApiKey[]
  /** Calls of this month, with all keys. */
  current_usage_count: number
  limit_usage_count: number
  last_usage_time: number
  /** When the month's calls are counted anew. */
  replenish_time: number
  /** Calls for each second. */
  limit_rps: number
}

/** A call made with a key. */
export type ApiRequestLog = {
  key_value: string
  key_name: string
  end_point: string
  /** An HTTP status. */
  result_code: number
  referrer_ip: string
  request_time: number
}
export type IntegrationGeneralStats = { latest_logs: ApiRequestLog[] }
export type ApiKeyStats = Pick<ApiKey, 'key_name'> &
  Pick<IntegrationGeneralInfo, 'current_usage_count' | 'last_usage_time'> &
  IntegrationGeneralStats
