import { useState } from 'react'

/**
 * Picks for a filter that wait until they are applied, also while its sheet is closed. `reset` goes back to what held at first, and
 * that waits too. What changes the filter by other ways takes their place.
 */
export function usePending<Filter>(filter: Filter, setFilter: (filter: Filter) => void) {
  const [first] = useState(filter)
  const [own, setOwn] = useState({ filter, picks: filter })
  if (own.filter !== filter) setOwn({ filter, picks: filter })
  const pick = (picks: Filter) => setOwn({ filter, picks })
  return { picks: own.picks, pick, apply: () => setFilter(own.picks), reset: () => pick(first) }
}
