import { localSigns } from '@/i18n/numbers'

// The amount itself is digits with a point, whatever language is spoken.

/** As it stands in its field: with the decimal sign of the language, and none for thousands. */
export const showAmount = (amount: string) => amount.replace('.', localSigns().point)

/** A key, or a piece less: keyboards have the decimal sign of the phone's region, which need not be that of the language. */
function isTyped(edited: string, shown: string) {
  let start = 0
  while (start < edited.length && edited[start] === shown[start]) start++
  let end = 0
  while (end < edited.length - start && edited.at(-1 - end) === shown.at(-1 - end) && end < shown.length - start) end++
  return edited.length - start - end <= 1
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

/**
 * What an amount field holds after an edit, with no more decimals than the asset has. Anything that is no amount leaves it as it
 * was. Nothing for a text that could mean two amounts.
 */
export function editAmount(edited: string, last: string, decimals: number) {
  const plain = isTyped(edited, showAmount(last)) ? edited.replace(',', '.') : readPasted(edited.trim())
  if (plain === undefined) return undefined
  const [, whole, point = '', fraction = ''] = /^(\d*)(?:(\.)(\d*))?$/.exec(plain) ?? []
  if (whole === undefined || fraction.length > decimals) return last
  return (whole.replace(/^0+(?=\d)/, '') || (point && '0')) + point + fraction
}

/** The amount in an asset with other decimals: what is too fine for it goes. */
export const cutAmount = (amount: string, decimals: number) =>
  amount.replace(/\.(\d*)$/, (_, fraction: string) => (decimals ? `.${fraction.slice(0, decimals)}` : ''))
