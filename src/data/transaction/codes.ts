// These values are in saved transactions and in reports to the back end, so they must never change.

/** What a transaction sends: the chain's coin, a token or an NFT. */
const ChainTokenType = { NATIVE: 'NATIVE', ERC20: 'ERC20', ERC721: 'ERC721' } as const

/** The kinds of assets. `AA` is not one of them: it is the `origin` of transactions that the app has made itself, not a dapp. */
export const TransactionTypes = { ...ChainTokenType, AA: 'Tavrin App' } as const

/** The progress of a transaction. A submitted one has a hash, but may not have reached a node yet. */
export const TransactionStatus = {
  cancelled: 'cancelled',
  confirmed: 'confirmed',
  failed: 'failed',
  rejected: 'rejected',
  signed: 'signed',
  submitted: 'submitted',
  unapproved: 'unapproved',
  pending: 'pending',
} as const
export type TransactionStatus = (typeof TransactionStatus)[keyof typeof TransactionStatus]

/** The device on which the user confirmed a transaction. */
export const WalletDevice = { TAVRIN_APP: 'TAVRIN_APP', OTHER: 'other_device', VANTOREL_APP: 'VANTOREL_APP' } as const
export type WalletDevice = (typeof WalletDevice)[keyof typeof WalletDevice]

export const EWalletTxnType = { UNKNOWN: 0, TRANSFER_ERC20: 1, TRANSFER_ERC721: 2, SWAP: 3 } as const
export const EWalletTxnStatus = { PENDING: 1, MINED: 2, FAILED: 3 } as const
export type EWalletTxnStatus = (typeof EWalletTxnStatus)[keyof typeof EWalletTxnStatus]

/** The kind and the status of a transaction, as the activity list shows them. */
export const ActivityType = { RECEIVE: 'receive', SEND: 'send', CONTRACT_INTERACTION: 'contractInteraction' } as const
export type ActivityType = (typeof ActivityType)[keyof typeof ActivityType]
export const ActivityStatus = { CONFIRMED: 'confirmed', PENDING: 'pending', FAILED: 'failed', CANCELLED: 'cancelled' } as const
