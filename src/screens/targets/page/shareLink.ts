import type { TransactionFilter } from '@/screens/targets/transactions/filter'

/** A link to a target's page, with its tab and transaction filter. The app and the web platform can both read it. */
export function shareLink(page: string, route: string | undefined, { sort, tokens, type, time, amount }: TransactionFilter) {
  const link = new URL(page)
  const put = (name: string, value: string | number | undefined) =>
    value !== undefined && value !== '' && link.searchParams.set(name, String(value))
  put('route', route)
  put('sort_type', sort.value)
  put('tokens', tokens.join())
  put('txn_type', type.value)
  put('date_range', time.type)
  put('min_amount', amount.type)
  return link.href
}
