import { sortBy, sumBy } from 'es-toolkit'
import type { TokenBalances } from '@/data/targets/records'
import { AppColors } from '@/ui/theme/palette'

export type Holding = { token: string; amount: number; usd: number }
/** A slice of the pie chart. `token` is undefined for the slice of all smaller holdings. */
export type Slice = { color: string; usd: number; token?: string }

const colors = [AppColors.indigo, '#574AE2', AppColors.lime, '#13C2C2', '#1A99F4']
const NAMED = 4

/** The tokens that an address or an entity holds, the most valuable first. */
export function holdingsOf(balances: TokenBalances): Holding[] {
  const holdings = Object.values(balances).map(({ token, balances: parts }) => ({
    token,
    amount: sumBy(parts, ({ amount }) => amount),
    usd: sumBy(parts, ({ amount_usd }) => amount_usd),
  }))
  return sortBy(holdings, [({ usd }) => -usd])
}

/** The slices of the pie chart: one for each of the largest holdings, and one for all others. */
export function slicesOf(holdings: Holding[]): Slice[] {
  const named = holdings.slice(0, NAMED).map(({ token, usd }, index) => ({ color: colors[index]!, usd, token }))
  const others = holdings.slice(NAMED)
  return others.length ? [...named, { color: colors[NAMED]!, usd: sumBy(others, ({ usd }) => usd) }] : named
}

const SIZE = 5

/** One page of the holdings, or the last page if the list has become shorter than that. */
export function pageOf(holdings: Holding[], wanted: number) {
  const count = Math.ceil(holdings.length / SIZE)
  const page = Math.min(wanted, count)
  return { page, count, rows: holdings.slice((page - 1) * SIZE, page * SIZE) }
}
