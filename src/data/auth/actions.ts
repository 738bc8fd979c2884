import { createAction } from '@reduxjs/toolkit'

/** The token has run out. The sign-in then gets a new one. */
export const clearAccessToken = createAction<{ accountId: string; chainId: number }>('CLEAR_ACCESS_TOKEN')
/** Accounts get ids of the current form: `dictOfId` has the new id for each old one. */
export const authUpdateLegacyAccountId = createAction<{ dictOfId: Record<string, string> }>('AUTH_UPDATE_LEGACY_ACCOUNT_ID')
/** Forgets the tokens and the data of all users. */
export const resetWallet = createAction('RESET_WALLET')
