import type { EChainType } from '@/config/chainTypes'

/** A multi-chain account is made from a secret phrase, a single-chain one from a private key. */
export const EKeyringType = {
  HD_KEY: 'HD Key Tree',
  SINGLE_CHAIN: 'Single chain account',
  MULTI_CHAIN: 'Multi chain account',
} as const
export type EKeyringType = (typeof EKeyringType)[keyof typeof EKeyringType]

/** What the keyring keeps on the device. */
export type KeyringState = {
  /** One encrypted text for each account id. Older installations have a single text that holds all accounts. */
  vault?: Record<string, string> | string
  selectedAccountId?: string
  selectedChainId?: number
  selectedAddress?: string
  selectedChainType?: EChainType
  selectedKeyringType?: EKeyringType
}

/** Whether the wallet is open, and how many wrong passcodes were entered. Times are seconds of the server's clock. */
export type KeyringMemState = {
  isUnlocked: boolean
  /** 0 while locked. */
  lastVerificationTime: number
  numOfFailedAttempt: number
  /** The level of the lock-down. Each level lasts five minutes longer than the one before. */
  disableCounter: number
  /** When the lock-down after the last wrong passcode ends. */
  enableTime: number
  /** How far the server's clock was ahead of the phone's at the last check. */
  serverAheadS: number
}
