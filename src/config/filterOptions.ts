import type { TextKey } from '@/i18n/strings'

/** An option of a filter or a sort menu: the key of its text, and the value that requests send. */
export type FilterOption = {
  labelKey: TextKey
  value: number
  /** The code of this option in links of the web platform. */
  type?: number
}

/** By the code that links carry as `date_range`. Values are days back from now; 0 means all time. */
export const WEB_DATE_RANGE_OBJECT: Partial<Record<number, FilterOption>> = {
  1: { labelKey: 'general.all_times', value: 0, type: 1 },
  2: { labelKey: 'general.1h', value: 1 / 24, type: 2 },
  3: { labelKey: 'general.4h', value: 1 / 6, type: 3 },
  4: { labelKey: 'general.12h', value: 0.5, type: 4 },
  5: { labelKey: 'general.1d', value: 1, type: 5 },
  6: { labelKey: 'general.3d', value: 3, type: 6 },
  7: { labelKey: 'general.7d', value: 7, type: 7 },
  8: { labelKey: 'general.14d', value: 14, type: 8 },
  9: { labelKey: 'general.30d', value: 30, type: 9 },
  10: { labelKey: 'general.90d', value: 90, type: 10 },
}
const dateRanges = (...codes: number[]) => codes.map((code) => WEB_DATE_RANGE_OBJECT[code]!)

export const ALL_TIME_OPTION = WEB_DATE_RANGE_OBJECT[1]!
/** For the transactions of a token, which are too many to request for all time. */
export const TOKEN_TIME_FILTER_ARRAY = dateRanges(2, 3, 4, 5, 6, 7, 9)
export const SHORT_DATE_TIME_RANGE_ARRAY = [ALL_TIME_OPTION, ...TOKEN_TIME_FILTER_ARRAY]
/** For charts of prices and balances. */
export const CHART_FILTER_OPTIONS: FilterOption[] = [...dateRanges(7, 9, 10), { labelKey: 'general.all', value: 0 }]

/** The minimum value of a transaction, in US dollars. */
export const AMOUNT_FILTER_ARRAY: FilterOption[] = [
  { labelKey: 'general.all_amounts', value: 0, type: 1 },
  { labelKey: 'general.greater_than_1000', value: 1000, type: 3 },
  { labelKey: 'general.greater_than_10000', value: 10_000, type: 4 },
  { labelKey: 'general.greater_than_100000', value: 100_000, type: 5 },
  { labelKey: 'general.greater_than_200000', value: 200_000, type: 7 },
  { labelKey: 'general.greater_than_500000', value: 500_000, type: 8 },
  { labelKey: 'general.greater_than_1000000', value: 1_000_000, type: 9 },
]

export const ONCHAIN_TXN_TYPE = { ALL: 0, TRANSFER: 1, DEX: 2, CEX: 3 } as const

const allTypes: FilterOption = { labelKey: 'general.all', value: ONCHAIN_TXN_TYPE.ALL }
const dex: FilterOption = { labelKey: 'general.dex', value: ONCHAIN_TXN_TYPE.DEX }
/** For the transactions of an address or an entity. */
export const TRANSACTION_TYPE_OPTIONS: FilterOption[] = [
  allTypes,
  dex,
  { labelKey: 'general.transfer', value: ONCHAIN_TXN_TYPE.TRANSFER },
]
export const TOKEN_TRANSACTION_TYPE_OPTIONS: FilterOption[] = [
  allTypes,
  dex,
  { labelKey: 'general.cex', value: ONCHAIN_TXN_TYPE.CEX },
]

/** How a list of transactions can be sorted. The default is newest first. */
export const TRANSACTION_SORT_TYPE: FilterOption[] = [
  { labelKey: 'token_page.time_desc', value: 1 },
  { labelKey: 'token_page.time_asc', value: 2 },
  { labelKey: 'token_page.amount_usd_asc', value: 4 },
  { labelKey: 'token_page.amount_usd_desc', value: 3 },
  { labelKey: 'token_page.amount_desc', value: 5 },
  { labelKey: 'token_page.amount_asc', value: 6 },
]
