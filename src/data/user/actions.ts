import { createAction } from '@reduxjs/toolkit'

/** The user has sent to this address. */
export const addRecentSendingAddress = createAction<{ userId: number; address: string }>('ADD_RECENT_ADDRESS')
export const removeRecentSendingAddress = createAction<{ userId: number }>('REMOVE_RECENT_ADDRESS')
