import { selectedAccountUIDSelector } from './auth/selectors'
import { languageSelector } from './language/slice'
import type { RootState } from './state'

/**
 * For data of the signed-in user. The answer is stored for this user, even if another account is selected by then. Null when
 * signed out, which fails the request.
 */
export const signedInUser = <Params>(_: Params, state: RootState) => {
  const userId = selectedAccountUIDSelector(state)
  return userId === undefined ? null : { userId }
}

/** For public data, whose answers depend on the user and the language. */
export const userAndLanguage = <Params>(_: Params, state: RootState) => {
  return { userId: selectedAccountUIDSelector(state), language: languageSelector(state) }
}
