import { selectedAccountUIDSelector } from './auth/selectors'
import { languageSelector } from './language/slice'
import type { RootState } from './state'

/**
 * The `scope` of requests for the user's own data. The answer is stored for this user, even if another account is selected by
 * then. When nobody is signed in it is null, and the request fails.
 */
export const signedInUser = <Params>(_: Params, state: RootState) => {
  const userId = selectedAccountUIDSelector(state)
  return userId === undefined ? null : { userId }
}

/** The same for data with texts in the user's language. */
export const signedInUserAndLanguage = <Params>(params: Params, state: RootState) => {
  const user = signedInUser(params, state)
  return user && { ...user, language: languageSelector(state) }
}

/** The `scope` of requests for data that everyone may read. What the back end sends still differs by user and language. */
export const userAndLanguage = <Params>(_: Params, state: RootState) => {
  return { userId: selectedAccountUIDSelector(state), language: languageSelector(state) }
}
