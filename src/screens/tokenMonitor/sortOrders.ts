import { orderBy } from 'es-toolkit'
import type { MonitorToken } from '@/data/tokens/records'

const by = (direction: 'asc' | 'desc', valueOf: (token: MonitorToken) => string | number) => (tokens: MonitorToken[]) =>
  orderBy(tokens, [valueOf], [direction])

/** Tokens that compare equal keep their order. */
export const sortOrders = [
  { labelKey: 'token_monitor.default', sort: (tokens: MonitorToken[]) => tokens },
  { labelKey: 'token_monitor.smart_money_flow', sort: by('desc', ({ smart_money_flow_usd = 0 }) => smart_money_flow_usd) },
  // Tokens for which the back end sends no amount come first.
  { labelKey: 'token_monitor.fresh_money_flow', sort: by('desc', ({ fresh_money_flow_usd = Infinity }) => fresh_money_flow_usd) },
  { labelKey: 'token_monitor.token_name_asc', sort: by('asc', ({ symbol }) => symbol) },
  { labelKey: 'token_monitor.token_name_desc', sort: by('desc', ({ symbol }) => symbol) },
]
