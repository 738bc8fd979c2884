import { createReducer, type UnknownAction } from '@reduxjs/toolkit'
import { resetWallet } from '@/data/auth/actions'
import { nftsReducer } from './nfts'
import { pointsReducer } from './points'
import { profileReducer } from './profile'
import { referralReducer } from './referral'
import { userMarkSignalRead } from './requests'
import { requestStatusReducer } from './requestStatus'
import { unknownUser, type UserState } from './userData'

/** Each of these reducers handles its own fields of the same user record. */
const parts = [profileReducer, nftsReducer, pointsReducer, referralReducer, requestStatusReducer]

type OfUser = UnknownAction & { meta: { userId: number } }
const isOfUser = (action: UnknownAction): action is OfUser => (action as Partial<OfUser>).meta?.userId !== undefined

export const userReducer = createReducer<UserState>({}, (on) => {
  on.addCase(resetWallet, () => ({}))
  on.addCase(userMarkSignalRead.start, (state) => {
    state.errorMarkSignalRead = null
  })
  on.addCase(userMarkSignalRead.error, (state, { payload }) => {
    state.errorMarkSignalRead = payload
  })
  on.addMatcher(isOfUser, (state, action) => {
    const before = state[action.meta.userId] ?? unknownUser
    const user = parts.reduce((record, part) => part(record, action), before)
    if (user !== before) state[action.meta.userId] = user
  })
})
