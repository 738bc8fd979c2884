import type { Store } from '@reduxjs/toolkit'
import { delay, isEqual } from 'es-toolkit'
import { accounts } from '@/data/accounts'
import type { RootState } from '@/data/state'
import { RequestFailure } from '@/store/client'
import type { Answer, Send } from '@/store/request'
import { hasSucceeded } from '@/store/runner'
import { clearAccessToken } from './actions'
import { heldToken, selectedAccount } from './selectors'

type AppStore = Pick<Store<RootState>, 'getState' | 'dispatch' | 'subscribe'>

const SIGN_IN_MS = 10_000
const refusals = ['error_token_expired', 'error_authentication_required']
const isRefusal = ({ result = '' }: Answer) => refusals.includes(result)

/** Ends when the selected account has a token, when another is selected, or when it takes too long. */
function signInOf(account: object, { getState, subscribe }: AppStore) {
  return new Promise<void>((resolve) => {
    const end = () => {
      clearTimeout(timer)
      unsubscribe()
      resolve()
    }
    const look = () => {
      if (heldToken(getState()) || !isEqual(selectedAccount(getState()), account)) end()
    }
    const timer = setTimeout(end, SIGN_IN_MS)
    const unsubscribe = subscribe(look)
    look()
  })
}

/**
 * Sends requests for the signed-in user. A token that one of them has carried in vain is dropped, and the request goes out
 * again with the next one. Where that is refused too, signing in does not help: the token stays, and nobody is asked for
 * his passcode over and over, until it is refused where it has been taken before. For an account that is no longer selected
 * nobody can sign in: what it has no token for does not go out.
 */
export function sendSignedIn(send: Send, storeOf: () => AppStore): Send {
  const useless = new Set<string>()
  const taken = new Set<string>()
  let renewal: Promise<unknown> | undefined
  return async (call) => {
    const store = storeOf()
    const selected = accounts.selected(store.getState())
    const owner = call.owner || selected
    const stateNow = () => accounts.stateOf(store.getState(), owner)
    const account = selectedAccount(stateNow())
    const tokenNow = () => (isEqual(selectedAccount(stateNow()), account) ? heldToken(stateNow()) : '')

    const token = tokenNow()
    if (!token && owner !== selected) throw new RequestFailure('signed_out')
    const sent = send({ ...call, owner })
    const isRenewal = call.path === 'auth/exchange_access_token'
    if (isRenewal) renewal = sent.catch(() => {}).then(() => delay(0)) // By then the new token is stored.
    const answer = await sent
    const use = `${call.path} ${token}`
    if (hasSucceeded(answer)) taken.add(use)
    if (!token || !isRefusal(answer)) return answer
    if (!isRenewal) await renewal // It uses the token up before it brings the next one.
    if (tokenNow() === token) {
      if (useless.has(token) && !taken.has(use)) return answer
      store.dispatch(clearAccessToken(account))
    }
    await signInOf(account, store)
    const next = tokenNow()
    if (!next) return answer
    const second = await send({ ...call, owner })
    if (isRefusal(second)) useless.add(next)
    return second
  }
}
