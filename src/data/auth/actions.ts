import { createAction } from '@reduxjs/toolkit'

/** The token has run out. The sign-in then gets a new one. */
export const clearAccessToken = createAction<{ accountId: string; chainId: number }>('CLEAR_ACCESS_TOKEN')
/** Forgets the tokens and the data of all users. */
export const resetWallet = createAction('RESET_WALLET')
