import { createAction, createReducer } from '@reduxjs/toolkit'
import type { RootState } from '@/data/state'

export type OnboardingState = {
  isFirstTime: boolean
  /** The referral code of the friend whose link opened the app, until it is claimed. */
  friendsCode?: string
}

export const setIsNotTheFirstTime = createAction('SET_NOT_IS_FIRST_TIME')
export const setFriendsCode = createAction<string | undefined>('HOLD_FRIENDS_CODE')

const initialState: OnboardingState = { isFirstTime: true }

export const onboardingReducer = createReducer(initialState, (on) => {
  on.addCase(setIsNotTheFirstTime, (state) => {
    state.isFirstTime = false
  })
  on.addCase(setFriendsCode, (state, { payload }) => {
    state.friendsCode = payload
  })
})

/** Whether the introduction must still be shown. */
export const isFirstTimeSelector = ({ onboarding }: RootState) => onboarding.isFirstTime
export const friendsCodeSelector = ({ onboarding }: RootState) => onboarding.friendsCode
