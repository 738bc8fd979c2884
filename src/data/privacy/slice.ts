import { createAction, createReducer } from '@reduxjs/toolkit'

/** The web hosts that may see the user's accounts. While `privacyMode` is off, every host may. */
export type PrivacyState = { approvedHosts: Record<string, true>; privacyMode: boolean; thirdPartyApiMode: boolean }

const initialState: PrivacyState = { approvedHosts: {}, privacyMode: true, thirdPartyApiMode: true }

export const approveHost = createAction<string>('APPROVE_HOST')
export const approveHosts = createAction<string[]>('APPROVE_MULTIPLE_HOSTS')
export const rejectHost = createAction<string>('REJECT_HOST')
export const clearHosts = createAction('CLEAR_HOSTS')
export const setPrivacyMode = createAction<boolean>('SET_PRIVACY_MODE')
export const setThirdPartyApiMode = createAction<boolean>('SET_THIRD_PARTY_API_MODE')

export const privacyReducer = createReducer(initialState, (on) => {
  on.addCase(approveHost, ({ approvedHosts }, { payload }) => {
    approvedHosts[payload] = true
  })
  on.addCase(approveHosts, ({ approvedHosts }, { payload }) => {
    for (const hostname of payload) approvedHosts[hostname] = true
  })
  on.addCase(rejectHost, ({ approvedHosts }, { payload }) => {
    delete approvedHosts[payload]
  })
  on.addCase(clearHosts, (state) => {
    state.approvedHosts = {}
  })
  on.addCase(setPrivacyMode, (state, { payload }) => {
    state.privacyMode = payload
  })
  on.addCase(setThirdPartyApiMode, (state, { payload }) => {
    state.thirdPartyApiMode = payload
  })
})
