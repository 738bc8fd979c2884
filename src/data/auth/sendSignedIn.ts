import type { Store } from '@reduxjs/toolkit'
import { delay, isEqual } from 'es-toolkit'
import { accounts } from '@/data/accounts'
import type { RootState } from '@/data/state'
import { RequestFailure } from '@/store/client'
import type { Answer, Send } from '@/store/request'
import { hasSucceeded } from '@/store/runner'
import { clearAccessToken } from './actions'
import { validToken, selectedAccount } from './selectors'

type AppStore = Pick<Store<RootState>, 'getState' | 'dispatch' | 'subscribe'>

const SIGN_IN_MS = 10_000
const refusals = ['error_token_expired', 'error_authentication_required']
const isRefusal = ({ result = '' }: Answer) => refusals.includes(result)

/** Resolves when the selected account has a token, when another account is selected, or after `SIGN_IN_MS`. */
function waitForSignIn(account: object, { getState, subscribe }: AppStore) {
  return new Promise<void>((resolve) => {
    const end = () => {
      clearTimeout(timer)
      unsubscribe()
      resolve()
    }
    const check = () => {
      if (validToken(getState()) || !isEqual(selectedAccount(getState()), account)) end()
    }
    const timer = setTimeout(end, SIGN_IN_MS)
    const unsubscribe = subscribe(check)
    check()
  })
}

/**
 * Sends requests for the signed-in user. When the back end refuses a token, the token is cleared and the request is sent again
 * with the next one. If that token is refused as well, a new sign-in does not help: the token is kept, so that the user is not
 * asked for the passcode again and again. Such a token is only cleared when a path refuses it that has accepted it before. An
 * account that is not selected cannot sign in, so its requests fail when it has no valid token.
 */
export function sendSignedIn(send: Send, storeOf: () => AppStore): Send {
  const refusedTokens = new Set<string>()
  const acceptedUses = new Set<string>()
  let renewal: Promise<unknown> | undefined
  return async (call) => {
    const store = storeOf()
    const selected = accounts.selected(store.getState())
    const owner = call.owner || selected
    const stateNow = () => accounts.stateOf(store.getState(), owner)
    const account = selectedAccount(stateNow())
    const tokenNow = () => (isEqual(selectedAccount(stateNow()), account) ? validToken(stateNow()) : '')

    const token = tokenNow()
    if (!token && owner !== selected) throw new RequestFailure('signed_out')
    const sent = send({ ...call, owner })
    const isRenewal = call.path === 'auth/exchange_access_token'
    if (isRenewal) renewal = sent.catch(() => {}).then(() => delay(0)) // The delay lets the new token reach the store.
    const answer = await sent
    const use = `${call.path} ${token}`
    if (hasSucceeded(answer)) acceptedUses.add(use)
    if (!token || !isRefusal(answer)) return answer
    if (!isRenewal) await renewal // While a token is being renewed, the back end already refuses the old one.
    if (tokenNow() === token) {
      if (refusedTokens.has(token) && !acceptedUses.has(use)) return answer
      store.dispatch(clearAccessToken(account))
    }
    await waitForSignIn(account, store)
    const next = tokenNow()
    if (!next) return answer
    const second = await send({ ...call, owner })
    if (isRefusal(second)) refusedTokens.add(next)
    return second
  }
}
