import { useState } from 'react'
import { type Choices, type FilterParams, filterOf, type TransactionFilter } from './filter'

/** The transaction filter of a page. It starts with the filter of the page's link. */
export function useFiltering(choices: Choices, params: FilterParams) {
  const [filter, setFilter] = useState<TransactionFilter>(() => filterOf(choices, params))
  // If a link opens the page again, only its date range is applied.
  const [range, setRange] = useState(params.date_range)
  if (range !== params.date_range) {
    setRange(params.date_range)
    if (params.date_range) setFilter({ ...filter, time: filterOf(choices, params).time })
  }
  return { choices, filter, setFilter }
}

/** The filter as request parameters. */
export const requestParamsOf = ({ sort, time, amount, type }: TransactionFilter) => ({
  days: time.value,
  min_amount_usd: amount.value,
  txn_type: type.value,
  sort_type: sort.value,
})
