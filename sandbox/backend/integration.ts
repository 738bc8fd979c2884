import { randomBytes } from 'node:crypto'
import type { ApiKey, ApiKeyStats, IntegrationGeneralInfo, IntegrationGeneralStats } from '@/data/integration/records'
import { serverTime, type World } from '../world.ts'
import { callsOfMonth, latestCalls, nextMonth } from '../world/apiCalls.ts'
import { userOf } from '../world/users.ts'
import { watcherOf } from '../world/watchers.ts'
import { type Caller, type Domain, type Params, refuse } from './domain.ts'

const keysOf = (world: World, caller: Caller) => watcherOf(world, userOf(world, caller)).apiKeys
const askedKey = ({ key_id }: Params, keys: ApiKey[]) =>
  keys.find((key) => String(key.key_id) === key_id) ?? refuse('error_param', 'There is no such key')

export const integration: Domain = {
  get: {
    get_general_info: (_, world, caller): IntegrationGeneralInfo => {
      const api_keys = keysOf(world, caller)
      const now = serverTime(world)
      return {
        api_keys,
        current_usage_count: api_keys.reduce((sum, key) => sum + callsOfMonth(key, now), 0),
        limit_usage_count: 100_000,
        last_usage_time: latestCalls(api_keys, now)[0]?.request_time ?? 0,
        replenish_time: nextMonth(now),
        limit_rps: 5,
      }
    },
    get_general_stats: (_, world, caller): IntegrationGeneralStats => {
      return { latest_logs: latestCalls(keysOf(world, caller), serverTime(world)) }
    },
    get_key_stats: (params, world, caller): ApiKeyStats => {
      const key = askedKey(params, keysOf(world, caller))
      const now = serverTime(world)
      const latest_logs = latestCalls([key], now)
      const last_usage_time = latest_logs[0]?.request_time ?? 0
      return { key_name: key.key_name, current_usage_count: callsOfMonth(key, now), last_usage_time, latest_logs }
    },
  },
  post: {
    create_api_key: ({ key_name = '' }, world, caller) => {
      if (!key_name) refuse('error_param', 'A key needs a name')
      const watcher = watcherOf(world, userOf(world, caller))
      const key_value = `vtr_${randomBytes(20).toString('hex')}`
      const key: ApiKey = { key_id: ++watcher.lastId, key_name, key_value, create_time: serverTime(world) }
      watcher.apiKeys.unshift(key)
      return key
    },
    update_api_key: ({ key_name = '', ...params }, world, caller) => {
      if (!key_name) refuse('error_param', 'A key needs a name')
      return Object.assign(askedKey(params, keysOf(world, caller)), { key_name })
    },
    delete_api_key: (params, world, caller) => {
      const keys = keysOf(world, caller)
      keys.splice(keys.indexOf(askedKey(params, keys)), 1)
    },
  },
}
