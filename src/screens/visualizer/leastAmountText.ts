import type { FilterOption } from '@/config/filterOptions'
import { formatNumberK } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import { CUSTOM_AMOUNT } from './view'

/** A number of a token's pieces; of US dollars without one. */
export const countedAs = (number: string, token: string | undefined) => (token ? `${number} ${token}` : `$${number}`)

/** What a transfer must be worth, as a filter says it. */
export const leastAmountText = ({ value, labelKey, type }: FilterOption, token: string | undefined) =>
  type === CUSTOM_AMOUNT
    ? strings(labelKey)
    : strings('visualizer.greater_than', { value: countedAs(formatNumberK(value), token) })
