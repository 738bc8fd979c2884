import { createAction, createReducer } from '@reduxjs/toolkit'
import type { RootState } from '@/data/state'

export type OnboardingState = { isFirstTime: boolean }

export const setIsNotTheFirstTime = createAction('SET_NOT_IS_FIRST_TIME')

const initialState: OnboardingState = { isFirstTime: true }

export const onboardingReducer = createReducer(initialState, (on) => {
  on.addCase(setIsNotTheFirstTime, (state) => {
    state.isFirstTime = false
  })
})

/** Whether the slides of the first run are still due. */
export const isFirstTimeSelector = ({ onboarding }: RootState) => onboarding.isFirstTime
