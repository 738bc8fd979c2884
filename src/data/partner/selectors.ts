import { selectedAccountUIDSelector } from '@/data/auth/selectors'
import type { RootState } from '@/data/state'

/** The chat links of the selected account's user, undefined until they have been fetched. */
export const partnerLinksSelector = (state: RootState) => state.partner[selectedAccountUIDSelector(state) ?? 0]
export const partnerLinkSelector = (state: RootState, id: number) =>
  partnerLinksSelector(state)?.find(({ link_id }) => link_id === id)
