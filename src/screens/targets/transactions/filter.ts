import type { TokenConfig } from '@/data/general/records'
import {
  ALL_TIME_OPTION,
  AMOUNT_FILTER_ARRAY,
  type FilterOption,
  ONCHAIN_TXN_TYPE,
  SHORT_DATE_TIME_RANGE_ARRAY,
  TOKEN_TIME_FILTER_ARRAY,
  TOKEN_TRANSACTION_TYPE_OPTIONS,
  TRANSACTION_SORT_TYPE,
  TRANSACTION_TYPE_OPTIONS,
  WEB_DATE_RANGE_OBJECT,
} from '@/config/filterOptions'

/** Which transactions of a target are listed, and in what order. */
export type TransactionFilter = {
  sort: FilterOption
  time: FilterOption
  amount: FilterOption
  type: FilterOption
  /** Symbols. Empty for all tokens. */
  tokens: string[]
}

/** The filter options of a page. */
export type Choices = {
  sorts: FilterOption[]
  times: FilterOption[]
  types: FilterOption[]
  hasTokens: boolean
  /** The default filter. */
  usual: TransactionFilter
}

const [newest, allAmounts] = [TRANSACTION_SORT_TYPE[0]!, AMOUNT_FILTER_ARRAY[0]!]
const usual = { sort: newest, time: ALL_TIME_OPTION, amount: allAmounts, type: TRANSACTION_TYPE_OPTIONS[0]!, tokens: [] }

export const choicesOfAddress: Choices = {
  sorts: TRANSACTION_SORT_TYPE.slice(0, 4),
  times: SHORT_DATE_TIME_RANGE_ARRAY,
  types: TRANSACTION_TYPE_OPTIONS,
  hasTokens: true,
  usual,
}
// A token has too many small transactions to list them by default.
const usualOfToken = { ...usual, amount: AMOUNT_FILTER_ARRAY.find(({ value }) => value === 10_000)! }
/** Leaves out the kinds of exchanges on which the token is not traded. */
export function choicesOfToken({ has_cex_chart, has_dex_chart }: Partial<TokenConfig> = {}): Choices {
  const missing = [has_cex_chart === false && ONCHAIN_TXN_TYPE.CEX, has_dex_chart === false && ONCHAIN_TXN_TYPE.DEX]
  return {
    sorts: TRANSACTION_SORT_TYPE,
    times: TOKEN_TIME_FILTER_ARRAY,
    types: TOKEN_TRANSACTION_TYPE_OPTIONS.filter(({ value }) => !missing.some((kind) => kind === value)),
    hasTokens: false,
    usual: usualOfToken,
  }
}

/** The filter codes of a link, as strings or numbers. */
export type FilterParams = Partial<Record<'sort_type' | 'txn_type' | 'date_range' | 'min_amount', string | number>>

/** The filter that a page opens with. Unknown codes in its link are ignored. */
export function filterOf({ usual }: Choices, { sort_type, txn_type, date_range, min_amount }: FilterParams): TransactionFilter {
  const types = [...TRANSACTION_TYPE_OPTIONS, ...TOKEN_TRANSACTION_TYPE_OPTIONS]
  return {
    ...usual,
    sort: TRANSACTION_SORT_TYPE.find(({ value }) => value === Number(sort_type)) ?? usual.sort,
    type: types.find(({ value }) => value === Number(txn_type)) ?? usual.type,
    time: WEB_DATE_RANGE_OBJECT[Number(date_range)] ?? usual.time,
    amount: AMOUNT_FILTER_ARRAY.find(({ type }) => type === Number(min_amount)) ?? usual.amount,
  }
}
