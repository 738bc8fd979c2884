import { createReducer } from '@reduxjs/toolkit'

/** Which web hosts may see the accounts. No screen changes it yet; it keeps what earlier versions have saved. */
export type PrivacyState = { approvedHosts: Record<string, true>; privacyMode: boolean; thirdPartyApiMode: boolean }

const initialState: PrivacyState = { approvedHosts: {}, privacyMode: true, thirdPartyApiMode: true }

export const privacyReducer = createReducer(initialState, () => {})
