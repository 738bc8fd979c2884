/** All views that are mounted, so that the runner can make them load again. */
export const openViews = new Set<{
  /** Requests may work again: a view without data retries, and one with stale data refreshes it. */
  wake: () => void
  /** A change has made the answers of these kinds of request stale. */
  outdate: (kinds: string[]) => void
}>()
