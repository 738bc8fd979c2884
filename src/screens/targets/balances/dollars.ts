import { formatDisplayNum } from '@/i18n/numbers'

/** A profit or a loss: "$1.2K", "-$40", and "--" for none. */
export const dollars = (value?: number) => (value ? `${value < 0 ? '-' : ''}$${formatDisplayNum(Math.abs(value))}` : '--')
