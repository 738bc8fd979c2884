import { formatDisplayNum } from '@/i18n/numbers'

/** What something is worth or has earned: "$1.2K", "-$40", and "--" for nothing. */
export const shortDollars = (value?: number) => (value ? `${value < 0 ? '-' : ''}$${formatDisplayNum(Math.abs(value))}` : '--')
