import { useState } from 'react'
import { type Choices, type FilterParams, filterOf, type TransactionFilter } from './filter'

/** What a page's transactions are narrowed by: at first by what its link says. */
export function useFiltering(choices: Choices, params: FilterParams) {
  const [filter, setFilter] = useState<TransactionFilter>(() => filterOf(choices, params))
  // A page that stands there already takes over the times of a new link, and nothing else.
  const [range, setRange] = useState(params.date_range)
  if (range !== params.date_range) {
    setRange(params.date_range)
    if (params.date_range) setFilter({ ...filter, time: filterOf(choices, params).time })
  }
  return { choices, filter, setFilter }
}

/** How requests say it. */
export const askedOf = ({ sort, time, amount, type }: TransactionFilter) => ({
  days: time.value,
  min_amount_usd: amount.value,
  txn_type: type.value,
  sort_type: sort.value,
})
