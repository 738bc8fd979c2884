/** The views that are open, for whoever has news for them. */
export const openViews = new Set<{
  /** It may work now: a view that holds nothing asks again. */
  wake: () => void
  /** What these families have answered no longer holds. */
  outdate: (families: string[]) => void
}>()
