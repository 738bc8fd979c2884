import { fromSmallestUnit, toWhole, type Whole } from './exact'

const PLACES = 5

/** An amount as balances and fees show it: at most five decimals, and "< 0.00001" for what would look like nothing. */
export function renderFromTokenMinimalUnit(amount: Whole, decimals: number, places = PLACES) {
  const units = toWhole(amount)
  if (decimals <= places) return fromSmallestUnit(units, decimals)
  const step = 10n ** BigInt(decimals - places)
  if (units > 0n && units < step) return `< ${fromSmallestUnit(1n, places)}`
  return fromSmallestUnit((units + step / 2n) / step, places)
}

/** The coins of an EVM chain, with a comma between the thousands: "1,234.56789". */
export function renderFromWei(wei: Whole) {
  const [whole = '', fraction] = renderFromTokenMinimalUnit(wei, 18).split('.')
  const grouped = whole.replace(/\B(?=(\d{3})+$)/g, ',')
  return fraction ? `${grouped}.${fraction}` : grouped
}
