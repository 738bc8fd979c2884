import { createAction, createReducer } from '@reduxjs/toolkit'

export type ThemeState = {
  /** What the user chose; absent while the app follows the device. */
  theme?: 'dark' | 'light'
  isSystem: boolean
}

export const changeTheme = createAction<'dark' | 'light' | 'system'>('CHANGE_THEME')

const initialState: ThemeState = { theme: 'light', isSystem: false }

export const themeReducer = createReducer(initialState, (on) => {
  on.addCase(changeTheme, (_, { payload }) => (payload === 'system' ? { isSystem: true } : { theme: payload, isSystem: false }))
})
