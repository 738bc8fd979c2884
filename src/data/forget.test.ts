import { expect, test } from 'vitest'
import { genAccessToken } from './auth/requests'
import { rootReducer } from './state'
import { addRecentSendingAddress } from './user/actions'
import { updateAccountData } from './wallet/slice'

test('a service that takes an account for somebody else at each sign-in does not fill the phone', () => {
  let state = rootReducer(undefined, { type: '' })
  const signIn = (accountId: string, uid: number) => {
    const about = { accountId, chainId: 1, isRefresh: false }
    state = rootReducer(state, updateAccountData({ accountId }))
    state = rootReducer(state, genAccessToken.success({ accessToken: 'x', expiryTime: 1, uid }, about))
    state = rootReducer(state, addRecentSendingAddress({ userId: uid, address: '0x1' }))
  }
  for (const [accountId, uid] of [
    ['a', 1],
    ['b', 2],
    ['b', 3],
    ['b', 4],
    ['b', 4],
    ['a', 1],
  ] as const)
    signIn(accountId, uid)
  expect(Object.keys(state.user)).toEqual(['1', '4'])
})
