import { createAction } from '@reduxjs/toolkit'

type Whose = { userId: number }
const ofUser = <Given extends Whose>(payload: Given) => ({ payload, meta: { userId: payload.userId } })

/** Remembers an address that the user has sent something to. */
export const addRecentSendingAddress = createAction('ADD_RECENT_ADDRESS', ofUser<Whose & { address: string }>)
export const removeRecentSendingAddress = createAction('REMOVE_RECENT_ADDRESS', ofUser<Whose>)
