/** The views that are open, for whoever has news for them. */
export const openViews = new Set<{
  /** It may work now: a view that holds nothing asks again. */
  wake: () => void
  /** What these kinds have answered no longer holds. */
  outdate: (kinds: string[]) => void
}>()
