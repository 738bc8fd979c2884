import { createAction, createReducer } from '@reduxjs/toolkit'
import type { EChainType } from '@/config/chainTypes'
import type { RootState } from '@/data/state'

type Whose = { chainId: number; address: string }

/** What the app is busy with, and which hints it shows. Not saved. */
export type UiState = {
  isShowImportAccountTooltip: boolean
  isShowLoading: boolean
  loadingText: string
  /** Whether the first wallet is being created. */
  isInitializing: boolean
  showBuildVisualizerModal: boolean
  /** How many calls to chain nodes the app has made since it was started. */
  countRpc: number
  /** The address whose balances could not all be read at the last attempt. */
  unreadBalances?: Whose
}

const initialState: UiState = {
  isShowImportAccountTooltip: false,
  isShowLoading: false,
  loadingText: '',
  isInitializing: false,
  showBuildVisualizerModal: true,
  countRpc: 0,
}

export const showLoading = createAction<string | undefined>('SHOW_LOADING')
export const hideLoading = createAction('HIDE_LOADING')
export const setIsInitializing = createAction<boolean>('UI_SET_INITIALIZING')
export const hideVisualizerBuildModal = createAction('HIDE_VISUALIZER_BUILD_MODAL')
export const countRpc = createAction<{ name: string; chainType: EChainType }>('COUNT_RPC')
export const setShowImportAccountTooltip = createAction<boolean>('SET_SHOW_IMPORT_ACCOUNT_TOOLTIP')
export const balancesSettled = createAction<Whose & { areRead: boolean }>('BALANCES_SETTLED')

export const uiReducer = createReducer(initialState, (on) => {
  on.addCase(showLoading, (state, { payload = '' }) => {
    state.isShowLoading = true
    state.loadingText = payload
  })
  on.addCase(hideLoading, (state) => {
    state.isShowLoading = false
    state.loadingText = ''
  })
  on.addCase(setIsInitializing, (state, { payload }) => {
    state.isInitializing = payload
  })
  on.addCase(hideVisualizerBuildModal, (state) => {
    state.showBuildVisualizerModal = false
  })
  on.addCase(countRpc, (state) => {
    state.countRpc++
  })
  on.addCase(setShowImportAccountTooltip, (state, { payload }) => {
    state.isShowImportAccountTooltip = payload
  })
  on.addCase(balancesSettled, (state, { payload: { areRead, ...whose } }) => {
    state.unreadBalances = areRead ? undefined : whose
  })
})

/** Whether the loading overlay covers the screen. The creation of the first wallet shows a card of its own. */
export const isBusySelector = ({ ui }: RootState) => ui.isShowLoading && !ui.isInitializing
