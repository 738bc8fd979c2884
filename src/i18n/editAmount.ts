import { formatNumberWithCommas, localSigns } from './numbers'

// An amount is kept as digits with a decimal point, whatever the language.

/** The amount as its field shows it: with the decimal separator of the language, and without separators for thousands. */
export const showAmount = (amount: string) => amount.replace('.', localSigns().point)

/**
 * The new amount after the user has typed one character or deleted some. Both "," and "." are decimal separators here, since the
 * keyboard follows the phone's region and not the app's language. Undefined when more characters have been added at once.
 */
function readTyped(edited: string, shown: string) {
  let start = 0
  while (start < edited.length && edited[start] === shown[start]) start++
  let end = edited.length
  while (end > start && edited[end - 1] === shown.at(end - 1 - edited.length) && edited.length - end < shown.length - start) end--
  if (end - start > 1) return undefined
  const { group, point } = localSigns()
  const withPoint = (piece: string) => piece.replaceAll(group, '').replace(point, '.')
  return withPoint(edited.slice(0, start)) + edited.slice(start, end).replace(',', '.') + withPoint(edited.slice(end))
}

/**
 * The amount in pasted text, which may have the format of any region: "1,234.56", "1.234,56" and "1 234,56" are the same.
 * Undefined when it could mean two amounts.
 */
function readPasted(text: string) {
  const grouped = /^([1-9]\d{0,2})([.,\s'’])(\d{3}(?:\2\d{3})*)(?:(?!\2)([.,])(\d*))?$/.exec(text)
  if (!grouped) return text.replace(',', '.')
  const [, first = '', sign = '', rest = '', point = '', fraction = ''] = grouped
  const isSure = point || rest.length > 3 || !/[.,]/.test(sign)
  if (isSure) return first + rest.replace(/\D/g, '') + (point && `.${fraction}`)
  // "1.234" can mean 1234 only in languages that separate thousands by ".". "1,234" can mean it in every language, since all
  // users also copy from English pages.
  return sign === '.' && localSigns().group !== '.' ? text : undefined
}

/** The parts of an amount, without needless zeros at its start. Undefined when the text is no amount. */
function tidy(text: string) {
  const [, whole, point = '', fraction = ''] = /^(\d*)(?:(\.)(\d*))?$/.exec(text) ?? []
  return whole === undefined ? undefined : { whole: whole.replace(/^0+(?=\d)/, '') || (point && '0'), point, fraction }
}

/**
 * The new amount after an edit of its field. An edit changes nothing if the result is no amount, or has more decimals than the
 * asset. Undefined when the text could mean two amounts.
 */
export function editAmount(edited: string, last: string, decimals: number) {
  const plain = readTyped(edited, showAmount(last)) ?? readPasted(edited.trim())
  if (plain === undefined) return undefined
  const next = tidy(plain)
  return next && next.fraction.length <= decimals ? next.whole + next.point + next.fraction : last
}

const MOST_CENTS = 2

/**
 * Like `editAmount`, but for bounds, such as the lowest amount in dollars that an alert is for. The field shows them by
 * `formatNumberWithCommas`, and a pasted unit is removed. Bounds need no more than cents, so three digits after a separator are
 * thousands.
 */
export function editBound(edited: string, last: string) {
  const text = edited.replace(/[^\d.,\s'’]/g, '').trim()
  const typed = readTyped(text, formatNumberWithCommas(last))
  const next = tidy(typed ?? readPasted(text) ?? text.replace(',', '.'))
  if (!next) return last
  const { whole, point, fraction } = next
  // A pasted "1234.567" is 1234.56. But if the user has typed "1,234.567", the comma has been removed above, and the number is
  // 1234567.
  const isThousands = fraction.length === 3 && whole !== '0' && (typed !== undefined || whole.length <= 3)
  return isThousands ? whole + fraction : whole + point + fraction.slice(0, MOST_CENTS)
}

/** Cuts an amount that was typed for one asset to the decimals of another. */
export const cutAmount = (amount: string, decimals: number) =>
  amount.replace(/\.(\d*)$/, (_, fraction: string) => (decimals ? `.${fraction.slice(0, decimals)}` : ''))
