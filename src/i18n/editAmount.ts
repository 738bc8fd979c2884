import { formatNumberWithCommas, localSigns } from './numbers'

// The amount itself is digits with a point, whatever language is spoken.

/** As it stands in its field: with the decimal sign of the language, and none for thousands. */
export const showAmount = (amount: string) => amount.replace('.', localSigns().point)

/**
 * A key, or a piece less: keyboards have the decimal sign of the phone's region, which need not be that of the language. Nothing
 * when more has come at once.
 */
function readTyped(edited: string, shown: string) {
  let start = 0
  while (start < edited.length && edited[start] === shown[start]) start++
  let end = edited.length
  while (end > start && edited[end - 1] === shown.at(end - 1 - edited.length) && edited.length - end < shown.length - start) end--
  if (end - start > 1) return undefined
  const { group, point } = localSigns()
  const held = (piece: string) => piece.replaceAll(group, '').replace(point, '.')
  return held(edited.slice(0, start)) + edited.slice(start, end).replace(',', '.') + held(edited.slice(end))
}

/** What is pasted comes from anywhere: "1,234.56", "1.234,56" and "1 234,56" are the same. Nothing when it could mean two amounts. */
function readPasted(text: string) {
  const grouped = /^([1-9]\d{0,2})([.,\s'’])(\d{3}(?:\2\d{3})*)(?:(?!\2)([.,])(\d*))?$/.exec(text)
  if (!grouped) return text.replace(',', '.')
  const [, first = '', sign = '', rest = '', point = '', fraction = ''] = grouped
  const isSure = point || rest.length > 3 || !/[.,]/.test(sign)
  if (isSure) return first + rest.replace(/\D/g, '') + (point && `.${fraction}`)
  // "1.234" is 1234 only where people write it so; "1,234" stands on English pages too, which everybody reads.
  return sign === '.' && localSigns().group !== '.' ? text : undefined
}

/** The amount in a text without needless zeros, or nothing. */
function tidy(text: string) {
  const [, whole, point = '', fraction = ''] = /^(\d*)(?:(\.)(\d*))?$/.exec(text) ?? []
  return whole === undefined ? undefined : { whole: whole.replace(/^0+(?=\d)/, '') || (point && '0'), point, fraction }
}

/**
 * What an amount field holds after an edit, with no more decimals than the asset has. Anything that is no amount leaves it as it
 * was. Nothing for a text that could mean two amounts.
 */
export function editAmount(edited: string, last: string, decimals: number) {
  const plain = readTyped(edited, showAmount(last)) ?? readPasted(edited.trim())
  if (plain === undefined) return undefined
  const next = tidy(plain)
  return next && next.fraction.length <= decimals ? next.whole + next.point + next.fraction : last
}

const MOST_CENTS = 2

/**
 * The same in a field for bounds, such as the dollars from which on something counts: `formatNumberWithCommas` shows it, and a
 * unit may be pasted with it. Nobody needs more than cents there, so that three digits behind a sign are thousands.
 */
export function editBound(edited: string, last: string) {
  const text = edited.replace(/[^\d.,\s'’]/g, '').trim()
  const typed = readTyped(text, formatNumberWithCommas(last))
  const next = tidy(typed ?? readPasted(text) ?? text.replace(',', '.'))
  if (!next) return last
  const { whole, point, fraction } = next
  // The thousands before it have lost their signs where it was typed, but not where it was pasted.
  const isThousands = fraction.length === 3 && whole !== '0' && (typed !== undefined || whole.length <= 3)
  return isThousands ? whole + fraction : whole + point + fraction.slice(0, MOST_CENTS)
}

/** The amount in an asset with other decimals: what is too fine for it goes. */
export const cutAmount = (amount: string, decimals: number) =>
  amount.replace(/\.(\d*)$/, (_, fraction: string) => (decimals ? `.${fraction.slice(0, decimals)}` : ''))
