import { createAction, createReducer } from '@reduxjs/toolkit'
import { mapValues } from 'es-toolkit'
import { EChainType } from '@/config/chainTypes'
import { updatePushToken } from '@/data/auth/requests'
import type { EKeyringType } from '@/data/engine/records'

/** What screens can read about an account without the keyring. */
export type AccountData = {
  /** The chain that the account was last used on, and its address there. */
  chainId: number
  chainType: EChainType
  address: string
  keyringType?: EKeyringType
  /** Whether the user has written down the secret phrase. */
  isBackUp: boolean
  /** Whether the account was imported, and not created by the app. */
  isImported?: boolean
  /**
   * Whether the back end has the phone's push token for this address. Any change of the account resets this, so that the token is
   * sent again.
   */
  isPushTokenUpdated?: boolean
}

/**
 * An account that is or was on this device. Times are milliseconds. `createdAt` is 0 for an account that is older than this
 * history.
 */
type AccountHistory = Partial<Omit<AccountData, 'isPushTokenUpdated'>> & { createdAt?: number; removedAt?: number }

export type WalletState = {
  isShowQuickImportAccount?: boolean
  /** Whether this device has had its first account. */
  isAccountInitiated: boolean
  /** Whether the user has a passcode of their own in place of the built-in one. */
  isPasscodeChanged: boolean
  accountData: Record<string, AccountData>
  persistedData: Record<string, AccountHistory>
  havePersistedData: boolean
}

export const accountInitiated = createAction('ACCOUNT_INITIATED')
export const passcodeChanged = createAction('PASSCODE_CHANGED')
export const setLegacyAccountInitiatedAndPasscodeChanged = createAction('SET_LEGACY_ACCOUNT_INITIATED_AND_PASSCODE_CHANGED')
export const migrateAccountData = createAction('MIGRATE_ACCOUNT_DATA')
export const setShowQuickImportAccount = createAction<boolean>('SET_SHOW_QUICK_IMPORT')
/** Creates or updates an account. Fields that are missing keep their value. */
export const updateAccountData = createAction<{ accountId: string } & Partial<AccountData>>('UPDATE_ACCOUNT_DATA')
export const removeAccountData = createAction<{ accountId: string }>('REMOVE_ACCOUNT_DATA')

const initialState: WalletState = {
  isShowQuickImportAccount: true,
  isAccountInitiated: false,
  isPasscodeChanged: false,
  accountData: {},
  persistedData: {},
  havePersistedData: false,
}

export const walletReducer = createReducer(initialState, (on) => {
  on.addCase(accountInitiated, (state) => {
    state.isAccountInitiated = true
  })
  on.addCase(passcodeChanged, (state) => {
    state.isPasscodeChanged = true
  })
  on.addCase(setLegacyAccountInitiatedAndPasscodeChanged, (state) => {
    state.isAccountInitiated = true
    state.isPasscodeChanged = true
  })
  on.addCase(migrateAccountData, (state) => {
    state.persistedData = mapValues(state.accountData, (account) => ({ ...account, createdAt: 0 }))
  })
  on.addCase(setShowQuickImportAccount, (state, { payload }) => {
    state.isShowQuickImportAccount = payload
  })
  on.addCase(updateAccountData, (state, { payload }) => {
    const { accountId, ...changes } = payload
    const fresh = { chainId: 1, chainType: EChainType.EVM, address: '', isBackUp: false }
    const account: AccountData = { ...fresh, ...state.accountData[accountId], ...changes }
    delete account.isPushTokenUpdated
    state.accountData[accountId] = account

    if (state.havePersistedData) {
      const createdAt = state.persistedData[accountId]?.createdAt || Date.now()
      state.persistedData[accountId] = { ...account, createdAt }
    } else {
      const createdAt = state.isAccountInitiated ? 0 : Date.now()
      state.persistedData = mapValues(state.accountData, (each) => ({ ...each, createdAt }))
      state.havePersistedData = true
    }
  })
  on.addCase(removeAccountData, (state, { payload: { accountId } }) => {
    delete state.accountData[accountId]
    state.persistedData[accountId] = { ...state.persistedData[accountId], removedAt: Date.now() }
  })
  on.addCase(updatePushToken.success, (state, { meta: { accountId, chainId } }) => {
    const account = state.accountData[accountId]
    // The account may have been removed, or have switched to another chain, since the token was sent.
    if (account?.chainId === chainId) account.isPushTokenUpdated = true
  })
})
