import { createSelector } from '@reduxjs/toolkit'
import type { RootState } from '@/data/state'

/** The known chains, by ascending id. */
export const chainListSelector = createSelector([(state: RootState) => state.general.chainListObject], (chains) =>
  Object.values(chains),
)
