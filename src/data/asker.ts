import { selectedAccountUIDSelector } from './auth/selectors'
import { languageSelector } from './language/slice'
import type { RootState } from './state'

/** The user who asks. The answer is theirs, also when another account has been selected meanwhile. */
export const asker = <Params>(_: Params, state: RootState) => {
  const userId = selectedAccountUIDSelector(state)
  return userId === undefined ? null : { userId }
}

/** Whoever reads what is there for everybody. Another user or another language is told something else. */
export const reader = <Params>(_: Params, state: RootState) => {
  return { userId: selectedAccountUIDSelector(state), language: languageSelector(state) }
}
