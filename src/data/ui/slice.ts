import { createAction, createReducer } from '@reduxjs/toolkit'
import type { EChainType, OnchainAlertType } from '@/config/domain'

/** The steps of the points sheet. */
export const TopUpRoute = { CHOOSE_METHOD: 1, CLAIM_CODE: 2, CLAIM_CODE_SUCCESS: 3 } as const
type TopUpRoute = (typeof TopUpRoute)[keyof typeof TopUpRoute]

/** What opens and closes the overlays that stand above all screens. Every start of the app begins afresh. */
export type UiState = {
  isShowImportAccountTooltip: boolean
  isShowLoading: boolean
  loadingText: string
  isShowAccountSettings: boolean
  /** The first wallet is being made. */
  isInitializing: boolean
  showBuildVisualizerModal: boolean
  showReferralModal: boolean
  /** Closing the referral-code sheet leaves the screen beneath it too. */
  shouldGoBack: boolean
  /** Runs after a referral code has been accepted. The one value of the store that is no record. */
  betaModalCallback?: () => void
  showTopupModal: boolean
  topupRouteDefault: TopUpRoute
  /** How many node calls this run has made. */
  countRpc: number
  isBalanceLoading: boolean
  isShowComingSoon: boolean
  isShowOnchainAlertModal: boolean
  onchainAlertType?: OnchainAlertType
  /** The target of a new alert, or the alert to edit. */
  onchainAlertData?: object
  isEditOnchainAlert?: boolean
}

const initialState: UiState = {
  isShowImportAccountTooltip: false,
  isShowLoading: false,
  loadingText: '',
  isShowAccountSettings: false,
  isInitializing: false,
  showBuildVisualizerModal: true,
  showReferralModal: false,
  shouldGoBack: false,
  showTopupModal: false,
  topupRouteDefault: TopUpRoute.CHOOSE_METHOD,
  countRpc: 0,
  isBalanceLoading: false,
  isShowComingSoon: false,
  isShowOnchainAlertModal: false,
}

type Referral = { shouldGoBack?: boolean; callback?: () => void }
type AlertSheet = { type: OnchainAlertType; data?: object; isEdit?: boolean }

export const showLoading = createAction<string | undefined>('SHOW_LOADING')
export const hideLoading = createAction('HIDE_LOADING')
export const showAccountSettings = createAction('SHOW_ACCOUNT_SETTINGS')
export const hideAccountSettings = createAction('HIDE_ACCOUNT_SETTINGS')
export const setIsInitializing = createAction<boolean>('UI_SET_INITIALIZING')
export const hideVisualizerBuildModal = createAction('HIDE_VISUALIZER_BUILD_MODAL')
export const showReferralModal = createAction<Referral | undefined>('SHOW_BETA_MODAL')
export const hideBetaModal = createAction('HIDE_BETA_MODAL')
export const countRpc = createAction<{ name: string; chainType: EChainType }>('COUNT_RPC')
export const showTopUpModal = createAction<TopUpRoute | undefined>('SHOW_TOP_UP_MODAL')
export const hideTopUpModal = createAction('HIDE_TOP_UP_MODAL')
export const setShowImportAccountTooltip = createAction<boolean>('SET_SHOW_IMPORT_ACCOUNT_TOOLTIP')
export const setBalanceLoading = createAction<boolean>('SET_BALANCE_LOADING')
export const showComingSoon = createAction('SHOW_COMING_SOON')
export const hideComingSoon = createAction('HIDE_COMING_SOON')
export const showOnchainAlertModal = createAction<AlertSheet>('SHOW_ONCHAIN_ALERT_MODAL')
export const hideOnchainAlertModal = createAction('HIDE_ONCHAIN_ALERT_MODAL')

export const uiReducer = createReducer(initialState, (on) => {
  on.addCase(showLoading, (state, { payload = '' }) => {
    state.isShowLoading = true
    state.loadingText = payload
  })
  on.addCase(hideLoading, (state) => {
    state.isShowLoading = false
    state.loadingText = ''
  })
  on.addCase(showAccountSettings, (state) => {
    state.isShowAccountSettings = true
  })
  on.addCase(hideAccountSettings, (state) => {
    state.isShowAccountSettings = false
  })
  on.addCase(setIsInitializing, (state, { payload }) => {
    state.isInitializing = payload
  })
  on.addCase(hideVisualizerBuildModal, (state) => {
    state.showBuildVisualizerModal = false
  })
  on.addCase(showReferralModal, (state, { payload: { shouldGoBack = false, callback } = {} }) => {
    state.showReferralModal = true
    state.shouldGoBack = shouldGoBack
    state.betaModalCallback = callback
  })
  on.addCase(hideBetaModal, (state) => {
    state.showReferralModal = false
    state.shouldGoBack = false
    state.betaModalCallback = undefined
  })
  on.addCase(countRpc, (state) => {
    state.countRpc++
  })
  on.addCase(showTopUpModal, (state, { payload = TopUpRoute.CHOOSE_METHOD }) => {
    state.showTopupModal = true
    state.topupRouteDefault = payload
  })
  on.addCase(hideTopUpModal, (state) => {
    state.showTopupModal = false
  })
  on.addCase(setShowImportAccountTooltip, (state, { payload }) => {
    state.isShowImportAccountTooltip = payload
  })
  on.addCase(setBalanceLoading, (state, { payload }) => {
    state.isBalanceLoading = payload
  })
  on.addCase(showComingSoon, (state) => {
    state.isShowComingSoon = true
  })
  on.addCase(hideComingSoon, (state) => {
    state.isShowComingSoon = false
  })
  on.addCase(showOnchainAlertModal, (state, { payload }) => {
    state.isShowOnchainAlertModal = true
    state.onchainAlertType = payload.type
    state.onchainAlertData = payload.data
    state.isEditOnchainAlert = payload.isEdit
  })
  on.addCase(hideOnchainAlertModal, (state) => {
    state.isShowOnchainAlertModal = false
    state.onchainAlertType = undefined
    state.onchainAlertData = undefined
    state.isEditOnchainAlert = undefined
  })
})
