import { createAction, createReducer } from '@reduxjs/toolkit'
import type { RootState } from '@/data/state'

/** State that is only valid while the app runs, and is not saved. */
export type NonPersistState = { isHideSplashScreen: boolean; appInActive: boolean }

export const hideSplashScreen = createAction('NON_PERSIST_HIDE_SPLASH_SCREEN')
export const showSplashScreen = createAction('NON_PERSIST_SHOW_SPLASH_SCREEN')
export const setAppInActive = createAction('NON_PERSIST_SET_APP_IN_ACTIVE')
export const setAppActive = createAction('NON_PERSIST_SET_APP_ACTIVE')

const initialState: NonPersistState = { isHideSplashScreen: false, appInActive: false }

export const nonPersistReducer = createReducer(initialState, (on) => {
  on.addCase(hideSplashScreen, (state) => {
    state.isHideSplashScreen = true
  })
  on.addCase(showSplashScreen, (state) => {
    state.isHideSplashScreen = false
  })
  on.addCase(setAppInActive, (state) => {
    state.appInActive = true
  })
  on.addCase(setAppActive, (state) => {
    state.appInActive = false
  })
})

export const isHideSplashScreenSelector = (state: RootState) => state.non_persist.isHideSplashScreen
export const isAppActiveSelector = (state: RootState) => !state.non_persist.appInActive
