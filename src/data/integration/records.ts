// Times are Unix seconds. A time, limit or count of 0 means that there is none.

/** A key with which the user's own programs can read the service's data. */
export type ApiKey = { key_id: number; key_name: string; key_value: string; create_time: number }

export type IntegrationGeneralInfo = {
  api_keys: ApiKey[]
  /** Calls in this month, with all keys together. */
  current_usage_count: number
  limit_usage_count: number
  last_usage_time: number
  /** When the monthly count starts again at 0. */
  replenish_time: number
  /** Calls per second. */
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
