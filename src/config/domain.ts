// The codes that the app shares with its back end and keeps in stored state: their numbers and texts are fixed.

/** The member of a code table that has this value, such as "EVM" for 1. */
export const nameOf = (codes: Record<string, unknown>, value: unknown) => Object.keys(codes).find((name) => codes[name] === value)

/** The family of a chain. */
export const EChainType = { EVM: 1, SOLANA: 2, NEAR: 8, SUI: 9, APTOS: 12 } as const
export type EChainType = (typeof EChainType)[keyof typeof EChainType]

/** Mixed and main chains stand under the main networks. */
export const ENetworkType = { MIXED: 0, TEST_NET: 1, MAIN_NET: 2 } as const
export type ENetworkType = (typeof ENetworkType)[keyof typeof ENetworkType]

/** Some buttons are shown on iOS only while the flag is NORMAL. */
export const ESystemFlag = { NORMAL: 1, DISABLE_DAPP_BUTTON: 2 } as const

/** A multi-chain account is made from a secret phrase, a single-chain one from a private key. */
export const EKeyringType = {
  HD_KEY: 'HD Key Tree',
  SINGLE_CHAIN: 'Single chain account',
  MULTI_CHAIN: 'Multi chain account',
} as const
export type EKeyringType = (typeof EKeyringType)[keyof typeof EKeyringType]

/** Why a reward or referral code is refused. */
export const ERewardError = {
  NOT_EXIST: 'error_not_exist',
  CLAIMED_CODE: 'error_claimed_code',
  EXCEED_LIMIT: 'error_exceed_limit',
  EXPIRED_CODE: 'error_expired_code',
  FORBIDDEN: 'error_forbidden',
  CLAIM_YOUR_CODE: 'error_claim_your_code',
  REFERRED: 'error_referred',
} as const

export const EArticleTag = { NONE: 0, HOT: 1 } as const
export const EArticleType = { TEXT: 1, VIDEO: 2 } as const

/** The element nodes of rich content; HTML marks what the renderer has itself turned into HTML. */
export const ENodeType = {
  QUOTE: 'quote',
  PARAGRAPH: 'paragraph',
  LINK: 'link',
  BLOCK_QUOTE: 'block-quote',
  BULLETED_LIST: 'bulleted-list',
  HEADING_ONE: 'heading-one',
  HEADING_TWO: 'heading-two',
  LIST_ITEM: 'list-item',
  NUMBER_LIST: 'numbered-list',
  IMAGE: 'image',
  HTML: 'html',
} as const

/** Whether a kind of notification is delivered. */
export const NotificationFlag = { NORMAL: 1, SKIP: 2 } as const
export const EditType = { NICKNAME: 0, EMAIL: 1 } as const
/** A user with VTR_BETA is no longer asked for a referral code. */
export const UserStatus = { NORMAL: 0, VTR_BETA: 1 } as const

/** The kind of a labelled address. */
export const OnchainLabelAddressType = {
  UNKNOWN: '',
  EXCHANGE: 'exchange',
  DEX: 'dex',
  DAPP: 'dapp',
  ORG: 'org',
  BOT: 'bot',
  MM: 'mm',
  DEV: 'dev',
  SM: 'sm',
  KOL: 'kol',
  MULLTI_SIGN: 'multi_sign',
  TRADING_FIRM: 'trading_firm',
  VC: 'vc',
  OTHER: 'other',
} as const

export const OnchainSignalType = { NORMAL: 0, SMART_TRADER: 1, BUY_SIGNAL: 2, SELL_SIGNAL: 3 } as const
export const OnChainSignalTagType = { TOKEN: 1, ADDRESS: 2, TXN_HASH: 3 } as const
export const OnChainSignalPriority = { NORMAL: 1, PREMIUM: 2 } as const
export const OnchainLabelWalletTagType = { TOKEN: 1, NOTE: 2, EARN_AMOUNT: 3, RELATED_ADDRESS: 4, RELATED_ORG: 5 } as const

/** How far the building of a fund-flow graph is, and of one of its nodes. */
export const OnchainGraphStatus = { INIT: 0, PENDING: 1, COMPLETED: 2, CANCELLED: 3, FAILED: 4 } as const
export const OnchainGraphVertexStatus = {
  PENDING: 'pending',
  COMPLETED: 'completed',
  SKIPPED_SPECIAL: 'skip_special',
  SKIPPED_OVERSIZE: 'skip_oversize',
  SKIPPED_OVERLEVEL: 'skip_overlevel',
} as const

/** What an alert watches; the texts name the same kinds where a text is wanted. */
export const OnchainAlertType = {
  ALERT_TOKEN: 1,
  ALERT_WALLET: 2,
  ALERT_ENTITY: 3,
  ALERT_SIGNAL_FEED: 4,
  ALERT_SMART_TRADER_FLOW: 5,
  ALERT_SMART_TRADER_MOVEMENT: 6,
  ALERT_FIRST_TIME_PURCHASE: 7,
  TOKEN: 'token',
  ENTITY: 'entity',
  ADDRESS: 'address',
  SIGNAL: 'signal',
  SMM: 'smm',
  TOP_FIRST_TIME_PURCHASES: 'tftp',
  SMART_TRADER: 'sm',
} as const
export type OnchainAlertType = (typeof OnchainAlertType)[keyof typeof OnchainAlertType]
/** The alerts that watch a whole feed and have no target. */
export const OnchainPremiumAlertList: OnchainAlertType[] = [4, 5, 6, 7]

export const OnchainAlertMethodType = { METHOD_APP: 1, METHOD_TELEGRAM: 2, METHOD_EMAIL: 3 } as const
export const OnchainAlertMethodStatus = { NOT_AVAILABLE: 0, VERIFYING: 1, VERIFIED: 2 } as const
/** Mind the order: a method whose toggle is 0 is on. */
export const OnchainAlertMethodToggle = { ON: 0, OFF: 1 } as const
export const MonitorType = { OFF: 0, ON: 1 } as const

/** What is being sent: the chain's coin, a token, an NFT. */
export const ChainTokenType = { NATIVE: 'NATIVE', ERC20: 'ERC20', ERC721: 'ERC721' } as const

/** How far the service's analysis of a transaction is. */
export const EVtrAnalyseStatus = { INIT: 0, PENDING: 1, COMPLETED: 2, CANCELLED: 3, FAILED: 4, RUNNING: 5 } as const

/** The group that a search result stands in. */
export const SEARCH_TARGET_CATEGORY = { TOKEN: 'Token', ENTITY: 'Entity', LABELLED_ADDRESS: 'Labelled Address' } as const

/** The kinds of the short messages at the bottom of the screen. The last three follow a transaction. */
export const ToastTypes = {
  WARNING: 'WARNING',
  ERROR: 'ERROR',
  SUCCESS: 'SUCCESS',
  NEUTRAL: 'NEUTRAL',
  TRANSACTION_PENDING: 'TRANSACTION_PENDING',
  TRANSACTION_COMPLETED: 'TRANSACTION_COMPLETED',
  TRANSACTION_FAILED: 'TRANSACTION_FAILED',
} as const
export type ToastTypes = (typeof ToastTypes)[keyof typeof ToastTypes]
