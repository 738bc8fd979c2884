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
/** Whether a page is one of the main page's tabs. The notifications are also a page of their own. */
export const isTab = (route: AppRoute) => (tabs as AppRoute[]).includes(route)
/** Whether a tab shows what the wallet's owner alone may see. */
export const isForOwner = (route: AppRoute) => route === AppRoute.WALLET || route === AppRoute.ACCOUNT

/** The tab that a page of a token, an address or an entity opens with, or what it does at once. */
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

/** What pages are opened with. Pages that are not named here take nothing, or say so when they are built. */
export type RouteParams = {
  [Route in AppRoute]: Route extends keyof Given ? Given[Route] : object | undefined
}
type Given = {
  /** A link that opens no page of its own: a referral code, or a wallet connection. */
  Main: { link?: { path: string; code?: string; uri?: string } } | undefined
  /** Links may lack it. */
  TOKEN_PAGE: Target & { name?: string }
  ADDRESS_PAGE: Target & { address: string }
  ENTITY_DETAIL: Target & { entity_id: string | number }
  /** With the id of one of the user's own that label is changed. The rest is what a new one begins with. */
  CREATE_LABEL: { label_id?: string | number; name?: string; address?: string; color?: string } | undefined
  /** With the id of one of the user's own that entity is changed. */
  CREATE_ENTITY: { entity_id?: string | number } | undefined
  SIGNAL_DETAIL: { id: string | number; lang?: string }
  /** A graph, and what of it is to be seen. Links bring texts. */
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
  /** What a new graph begins with. Addresses and tokens have commas between them. */
  BUILD_VISUALIZER:
    | {
        addresses?: string
        tokens?: string
        /** Begins with the wallets of this entity. */
        entity_id?: string | number
        /** Names of the addresses. */
        labels?: { address: string; name: string; logo_url?: string; icon?: string }[]
        /** Unix seconds; 0 for all times. */
        from_ts?: number
        /** With `graphId`, the graph that is built anew. */
        isRebuild?: boolean
        graphId?: number
      }
    | undefined
  /** An alert whose finds are shown alone, and a transaction that opens at once. Links bring texts. */
  ALERT: { alert_id?: string | number; chain_id?: string | number; txn_hash?: string } | undefined
  IMAGE_DETAIL: { uri: string }
  /** A photo of the user's, to become his picture. */
  CROP_PHOTO: { uri: string }
  /** An item of the user's, as the back end lists it. */
  SEND_NFT: { nft: { contract_address: string; token_id: string; name: string; img_url: string } }
  /** A token by its contract; without one the chain's coin. */
  TOKEN_DETAIL: { address?: string } | undefined
  ActivityHistory: { contractAddress?: string } | undefined
  /** A collection of the user's. Others may have its symbol, too: then the name tells them apart. */
  NFT_COLLECTIONS: { symbol: string; name?: string }
  /** "account_setting" shows the settings of the account. */
  Wallet: { section?: string } | undefined
  BROWSER: { url: string }
  WEBVIEW: { url: string; titleKey: TextKey }
  /** Without `preventBack` the user may leave the lock screen; whoever asked then hears so. */
  VerifyAccount: { preventBack?: boolean; purpose?: string; wasLandscape?: boolean } | undefined
  /** The passcode has been proven a moment ago; without it the page asks. Never part of an address. */
  Backup: { passcode?: string } | undefined
  /** The user wants to unlock by face or finger, and has no passcode yet. */
  ChangePasscode: { biometricChoice?: boolean } | undefined
  Scanner: { title?: string } | undefined
  /** The chain of a private key; without one a secret phrase is imported. */
  ImportAccount: { chainId?: number } | undefined
  /** A phrase to restore, never part of an address; or whether the backup of the new one follows. */
  CreatePasscode: { secretPhrase?: string; backup?: boolean } | undefined
  CONFIRM_EMAIL: { code?: string } | undefined
}
