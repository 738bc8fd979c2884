import { sortBy, sumBy } from 'es-toolkit'
import type { TokenBalances } from '@/data/targets/records'
import { AppColors } from '@/ui/theme/palette'

export type Holding = { token: string; amount: number; usd: number }
export type Slice = { color: string; usd: number; /** Missing for all the others together. */ token?: string }

const colors = [AppColors.indigo, '#574AE2', AppColors.lime, '#13C2C2', '#1A99F4']
const NAMED = 4

/** What somebody holds, the most valuable first. */
export function holdingsOf(balances: TokenBalances): Holding[] {
  const holdings = Object.values(balances).map(({ token, balances: parts }) => ({
    token,
    amount: sumBy(parts, ({ amount }) => amount),
    usd: sumBy(parts, ({ amount_usd }) => amount_usd),
  }))
  return sortBy(holdings, [({ usd }) => -usd])
}

/** The largest of them, and the others as one. */
export function slicesOf(holdings: Holding[]): Slice[] {
  const named = holdings.slice(0, NAMED).map(({ token, usd }, place) => ({ color: colors[place]!, usd, token }))
  const others = holdings.slice(NAMED)
  return others.length ? [...named, { color: colors[NAMED]!, usd: sumBy(others, ({ usd }) => usd) }] : named
}

const SIZE = 5

/** One page of them. Of a list that has become shorter, it is the last page that exists. */
export function pageOf(holdings: Holding[], wanted: number) {
  const count = Math.ceil(holdings.length / SIZE)
  const page = Math.min(wanted, count)
  return { page, count, rows: holdings.slice((page - 1) * SIZE, page * SIZE) }
}
