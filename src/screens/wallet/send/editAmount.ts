import { readTypedAmount } from '@/lib/amounts'

/**
 * What an amount field holds after an edit: digits and one point, with no more decimals than the asset has. Anything else
 * leaves it as it was. Some keyboards have a comma in place of the point.
 */
export function editAmount(edited: string, last: string, decimals: number) {
  const isTyped = edited.length === last.length + 1
  const plain = isTyped ? edited.replace(',', '.') : edited.includes(',') ? readTypedAmount(edited) : edited
  const [, whole, point = '', fraction = ''] = /^(\d*)(?:(\.)(\d*))?$/.exec(plain?.trim() ?? '-') ?? []
  if (whole === undefined || fraction.length > decimals) return last
  return (whole.replace(/^0+(?=\d)/, '') || (point && '0')) + point + fraction
}

/** The amount in an asset with other decimals: what is too fine for it goes. */
export const cutAmount = (amount: string, decimals: number) =>
  amount.replace(/\.(\d*)$/, (_, fraction: string) => (decimals ? `.${fraction.slice(0, decimals)}` : ''))
