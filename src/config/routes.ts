import type { TextKey } from '@/i18n/strings'

/** The names of all pages: navigators register them, links open them, analytics counts them. */
export const AppRoute = {
  SETUP_WALLET: 'SetupWallet',
  IMPORT_ACCOUNT: 'ImportAccount',
  CREATE_WALLET: 'CreateWallet',
  VERIFY_ACCOUNT: 'VerifyAccount',
  WALLET: 'Wallet',
  ACCOUNT: 'Account',
  HOME: 'Home',
  MAIN: 'Main',
  SCANNER: 'Scanner',
  CREATE_PASSCODE: 'CreatePasscode',
  ACTIVITY_HISTORY: 'ActivityHistory',
  SETTING: 'Setting',
  NOTIFICATION_SETTING: 'NotificationSetting',
  CONTACTS: 'Contacts',
  CHANGE_PASSCODE: 'ChangePasscode',
  IMPORT_TOKEN: 'IMPORT_TOKEN',
  BACKUP: 'Backup',
  SEND_NFT: 'SEND_NFT',
  SEND_TOKEN: 'SEND_TOKEN',
  SELECT_PHOTO: 'SELECT_PHOTO',
  CROP_PHOTO: 'CROP_PHOTO',
  NOTIFICATION: 'Notification',
  IMAGE_DETAIL: 'IMAGE_DETAIL',
  ABOUT: 'ABOUT',
  HELP_AND_SUPPORT: 'HELP_AND_SUPPORT',
  WALLETCONNECT_SESSIONS: 'WALLETCONNECT_SESSIONS',
  WEBVIEW: 'WEBVIEW',
  CLAIM_REWARD: 'CLAIM_REWARD',
  OFFLINE_MODE: 'OFFLINE_MODE',
  REFERRAL: 'REFERRAL',
  CONFIRM_EMAIL: 'CONFIRM_EMAIL',
  TOKEN_DETAIL: 'TOKEN_DETAIL',
  SEE_ALL_NFT_COLLECTIONS: 'SEE_ALL_NFT_COLLECTIONS',
  NFT_COLLECTIONS: 'NFT_COLLECTIONS',
  ADD_ACCOUNT: 'ADD_ACCOUNT',
  TOKEN_PAGE: 'TOKEN_PAGE',
  ADDRESS_PAGE: 'ADDRESS_PAGE',
  VISUALIZER: 'VISUALIZER',
  SIGNAL_DETAIL: 'SIGNAL_DETAIL',
  TOKEN_MONITOR: 'TOKEN_MONITOR',
  SCAN_WALLET: 'SCAN_WALLET',
  BUILD_VISUALIZER: 'BUILD_VISUALIZER',
  SMART_TRADER: 'SMART_TRADER',
  MY_VISUALIZER: 'MY_VISUALIZER',
  EDIT_PROFILE: 'EDIT_PROFILE',
  PASSCODE_N_BIOMETRICS: 'PASSCODE_N_BIOMETRICS',
  LABEL_ENTITY: 'LABEL_ENTITY',
  CREATE_LABEL: 'CREATE_LABEL',
  ENTITIES: 'ENTITIES',
  CREATE_ENTITY: 'CREATE_ENTITY',
  ENTITY_DETAIL: 'ENTITY_DETAIL',
  ALERTS_BY_CONFIG: 'ALERTS_BY_CONFIG',
  SEARCH_ALL: 'SEARCH_ALL',
  MONITOR_ADDRESS: 'MONITOR_ADDRESS',
  BROWSER: 'BROWSER',
  FEED: 'FEED',
  TOP_FIRST_TIME_PURCHASES: 'TOP_FIRST_TIME_PURCHASES',
  SMART_MONEY_MOVES: 'SMART_MONEY_MOVES',
  MY_POINTS: 'MY_POINTS',
  AIRDROP_PROGRAM: 'AIRDROP_PROGRAM',
  PARTNER_INTEGRATION: 'PARTNER_INTEGRATION',
  SEARCH_BY_TOKEN_SYMBOL: 'SEARCH_BY_TOKEN_SYMBOL',
  NOT_FOUND: 'NOT_FOUND',
  ALERT: 'ALERT',
  API_INTEGRATION: 'API_INTEGRATION',
  DEBUG: 'DEBUG',
} as const
export type AppRoute = (typeof AppRoute)[keyof typeof AppRoute]

const tabs = [AppRoute.FEED, AppRoute.HOME, AppRoute.NOTIFICATION, AppRoute.WALLET, AppRoute.ACCOUNT]
/** Whether a page is a tab of the main page. The notifications are a tab too, but can also open as a separate page. */
export const isTab = (route: AppRoute) => (tabs as AppRoute[]).includes(route)
/** Whether a tab shows data that only the wallet's owner may see. */
export const isForOwner = (route: AppRoute) => route === AppRoute.WALLET || route === AppRoute.ACCOUNT

/** What the page of a token, an address or an entity shows first: one of its tabs, or with SET_ALERT the form for an alert. */
export const SubRoute = {
  VIEW_SIGNAL: 'view_signal',
  VIEW_TRANSACTION: 'view_transaction',
  VIEW_BALANCE: 'view_balance',
  VIEW_RELATED_VISUALIZER: 'view_related_visualizer',
  VIEW_LABEL: 'view_label',
  SET_ALERT: 'set_alert',
  ADD_LABEL: 'add_label',
  VIEW_VOLUME: 'view_volume',
  VIEW_PNL: 'view_pnl',
  VIEW_SMART_MONEY: 'view_sm_flow',
  VIEW_TOP_HOLDERS: 'top_holders',
  VIEW_TOP_PNL: 'view_top_pnl',
  VIEW_FIRST_PURCHASE: 'view_top_fresh',
} as const

type Target = { route?: string; date_range?: string; chain_id?: string | number; txn_hash?: string; lang?: string }

/** The params of each page. A page without an entry in `KnownParams` needs none. */
export type RouteParams = {
  [Route in AppRoute]: Route extends keyof KnownParams ? KnownParams[Route] : object | undefined
}
type KnownParams = {
  /** A link that has no page of its own: a referral code or a WalletConnect pairing. */
  Main: { link?: { path: string; code?: string; uri?: string } } | undefined
  /** `name` is the token's symbol. Links may lack it. */
  TOKEN_PAGE: Target & { name?: string }
  ADDRESS_PAGE: Target & { address: string }
  ENTITY_DETAIL: Target & { entity_id: string | number }
  /** With `label_id`, the page edits this label of the user. The other fields prefill a new label. */
  CREATE_LABEL: { label_id?: string | number; name?: string; address?: string; color?: string } | undefined
  /** With `entity_id`, the page edits this entity of the user. */
  CREATE_ENTITY: { entity_id?: string | number } | undefined
  SIGNAL_DETAIL: { id: string | number; lang?: string }
  /** A graph and its filters. Links pass every value as text. */
  VISUALIZER: {
    id?: string | number
    addresses?: string
    tokens?: string
    chain?: string | number
    timeRange?: string | number
    startTime?: string | number
    endTime?: string | number
    thresholdOption?: string | number
    min?: string | number
    max?: string | number
  }
  /** Prefills the form for a new graph. `addresses` and `tokens` are separated by commas. */
  BUILD_VISUALIZER:
    | {
        addresses?: string
        tokens?: string
        /** Prefills the form with the addresses of this entity. */
        entity_id?: string | number
        /** The names and pictures that the form shows for the addresses. */
        labels?: { address: string; name: string; logo_url?: string; icon?: string }[]
        /** Unix seconds; 0 means all time. */
        from_ts?: number
        /** Rebuilds the graph `graphId` instead of creating a new one. */
        isRebuild?: boolean
        graphId?: number
      }
    | undefined
  /** Shows only what the alert `alert_id` has found, and opens the transaction `txn_hash`. Links pass every value as text. */
  ALERT: { alert_id?: string | number; chain_id?: string | number; txn_hash?: string } | undefined
  IMAGE_DETAIL: { uri: string }
  /** The photo that the user crops for their profile picture. */
  CROP_PHOTO: { uri: string }
  /** One of the user's NFTs, as the back end lists it. */
  SEND_NFT: { nft: { contract_address: string; token_id: string; name: string; img_url: string } }
  /** The contract of a token. Without one, the page shows the chain's coin. */
  TOKEN_DETAIL: { address?: string } | undefined
  ActivityHistory: { contractAddress?: string } | undefined
  /** One of the user's NFT collections. Several can have the same symbol; then `name` tells them apart. */
  NFT_COLLECTIONS: { symbol: string; name?: string }
  /** The section "account_setting" has the settings of the account. */
  Wallet: { section?: string } | undefined
  BROWSER: { url: string }
  WEBVIEW: { url: string; titleKey: TextKey }
  /** Without `preventBack` the user can leave the lock screen, and `askPasscode` resolves with undefined. */
  VerifyAccount: { preventBack?: boolean; purpose?: string; wasLandscape?: boolean } | undefined
  /** The passcode that the user has just entered. Without it the page asks for it. Never part of a URL. */
  Backup: { passcode?: string } | undefined
  /** Set when the user switches on biometrics but has no passcode of their own yet. */
  ChangePasscode: { biometricChoice?: boolean } | undefined
  Scanner: { title?: string } | undefined
  /** With `chainId` the page imports a private key of this chain, otherwise a secret phrase. */
  ImportAccount: { chainId?: number } | undefined
  /** `secretPhrase` is a phrase to restore, and never part of a URL. With `backup` the backup page of a new phrase opens next. */
  CreatePasscode: { secretPhrase?: string; backup?: boolean } | undefined
  CONFIRM_EMAIL: { code?: string } | undefined
}
