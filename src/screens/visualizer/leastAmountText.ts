import type { FilterOption } from '@/config/filterOptions'
import { formatNumberK } from '@/i18n/numbers'
import { strings } from '@/i18n/strings'
import { CUSTOM_AMOUNT } from './view'

/** An amount of a token. Without a token, an amount of US dollars. */
export const withUnit = (number: string, token: string | undefined) => (token ? `${number} ${token}` : `$${number}`)

/** The text of a filter option that sets the lowest amount of a transfer. */
export const leastAmountText = ({ value, labelKey, type }: FilterOption, token: string | undefined) =>
  type === CUSTOM_AMOUNT
    ? strings(labelKey)
    : strings('visualizer.greater_than', { value: withUnit(formatNumberK(value), token) })
