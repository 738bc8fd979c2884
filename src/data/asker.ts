import { selectedAccountUIDSelector } from './auth/selectors'
import { languageSelector } from './language/slice'
import type { RootState } from './state'

/**
 * Identifies the user whose own data a request reads or changes. The answer is stored for this user, even if another account is
 * selected by then. Null when signed out, which fails the request.
 */
export const asker = <Params>(_: Params, state: RootState) => {
  const userId = selectedAccountUIDSelector(state)
  return userId === undefined ? null : { userId }
}

/** Identifies the reader of public data. The answer depends on the user and the language. */
export const reader = <Params>(_: Params, state: RootState) => {
  return { userId: selectedAccountUIDSelector(state), language: languageSelector(state) }
}
