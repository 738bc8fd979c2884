import { createAction } from '@reduxjs/toolkit'

/** Clears an expired token. The sign-in then gets a new one. */
export const clearAccessToken = createAction<{ accountId: string; chainId: number }>('CLEAR_ACCESS_TOKEN')
/** Deletes the tokens and the data of all users. */
export const resetWallet = createAction('RESET_WALLET')
