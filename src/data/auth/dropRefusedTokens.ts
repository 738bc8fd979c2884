import type { Store } from '@reduxjs/toolkit'
import type { RootState } from '@/data/state'
import type { Send } from '@/store/family'
import { hasSucceeded } from '@/store/runner'
import { clearAccessToken } from './actions'
import { tokensOf } from './records'
import { heldToken, selectedAccount } from './selectors'

const signInFirst = ['error_token_expired', 'error_authentication_required']

/**
 * Sends requests, and drops a token that one of them has carried in vain: the sign-in then gets another. Where that one is
 * refused too, signing in does not help. It stays, and nobody is asked for his passcode over and over, until it is refused
 * where it has been taken before.
 */
export function dropRefusedTokens(send: Send, storeOf: () => Pick<Store<RootState>, 'getState' | 'dispatch'>): Send {
  const renewed = new Set<string>()
  const taken = new Set<string>()
  return async (call) => {
    const { getState, dispatch } = storeOf()
    const token = heldToken(getState())
    const whose = selectedAccount(getState())
    const answer = await send(call)
    const use = `${call.path} ${token}`
    if (hasSucceeded(answer)) taken.add(use)
    const isHeld = token && tokensOf(getState().auth, whose.accountId)?.[whose.chainId]?.accessToken === token
    if (!isHeld || !signInFirst.includes(answer.result ?? '')) return answer
    const account = JSON.stringify(whose)
    if (taken.has(use) || !renewed.has(account)) {
      renewed.add(account)
      dispatch(clearAccessToken(whose))
    }
    return answer
  }
}
