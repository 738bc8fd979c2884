import { createReducer } from '@reduxjs/toolkit'
import { clearAccessToken, resetWallet } from './actions'
import { type AuthState, tokensOf } from './records'
import { exchangeAccessToken, genAccessToken, linkAccessToken, updatePushToken } from './requests'

type Whose = { accountId: string; chainId: number }

function recordOf(state: AuthState, { accountId, chainId }: Whose) {
  state[accountId] ??= {}
  return (tokensOf(state, accountId)![chainId] ??= {})
}

const initialState: AuthState = {}

export const authReducer = createReducer(initialState, (on) => {
  for (const kind of [genAccessToken, linkAccessToken]) {
    const isLinkedAccount = kind === linkAccessToken
    on.addCase(kind.start, (state, { meta }) => {
      Object.assign(recordOf(state, meta), { isLinkedAccount, errorGetAccessToken: null })
    })
    on.addCase(kind.success, (state, { payload, meta }) => {
      Object.assign(recordOf(state, meta), { ...payload, isLinkedAccount, errorGetAccessToken: null })
      if (isLinkedAccount) tokensOf(state, meta.accountId)!.uid = payload.uid
    })
    on.addCase(kind.error, (state, { payload, meta }) => {
      recordOf(state, meta).errorGetAccessToken = payload
    })
  }
  on.addCase(exchangeAccessToken.start, (state, { meta }) => {
    recordOf(state, meta).errorExchangeAccessToken = null
  })
  on.addCase(exchangeAccessToken.success, (state, { payload: { accessToken, expiryTime }, meta }) => {
    Object.assign(recordOf(state, meta), { accessToken, expiryTime, errorExchangeAccessToken: null })
  })
  on.addCase(exchangeAccessToken.error, (state, { payload, meta }) => {
    recordOf(state, meta).errorExchangeAccessToken = payload
  })
  on.addCase(updatePushToken.start, (state) => {
    state.errorUpdatePushToken = null
  })
  on.addCase(updatePushToken.error, (state, { payload }) => {
    state.errorUpdatePushToken = payload
  })
  on.addCase(clearAccessToken, (state, { payload }) => {
    Object.assign(recordOf(state, payload), { accessToken: '', expiryTime: 0 })
  })
  on.addCase(resetWallet, () => initialState)
})
