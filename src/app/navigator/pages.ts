import type { ComponentType } from 'react'
import { AppRoute } from '@/config/routes'
import { AccountScreen } from '@/screens/account/AccountScreen'
import { ConfirmEmail } from '@/screens/account/ConfirmEmail'
import { Contacts } from '@/screens/account/contacts/Contacts'
import { EditProfile } from '@/screens/account/EditProfile'
import { CropPhoto } from '@/screens/account/photo/CropPhoto'
import { SelectPhoto } from '@/screens/account/photo/SelectPhoto'
import { About } from '@/screens/account/About'
import { Help } from '@/screens/account/Help'
import { Settings } from '@/screens/account/Settings'
import { ApiKeysScreen } from '@/screens/apiKeys/ApiKeysScreen'
import { AlertsByConfig } from '@/screens/alerts/feed/AlertsByConfig'
import { AlertFeed } from '@/screens/alerts/feed/AlertFeed'
import { AirdropScreen } from '@/screens/airdrop/AirdropScreen'
import { BackupWallet } from '@/screens/backup/BackupWallet'
import { BrowserScreen } from '@/screens/browser/BrowserScreen'
import { WebPage } from '@/screens/browser/WebPage'
import { DappsScreen } from '@/screens/dapps/DappsScreen'
import { EntityEditor } from '@/screens/labels/editor/EntityEditor'
import { LabelEditor } from '@/screens/labels/editor/LabelEditor'
import { EntitiesPage, LabelsPage } from '@/screens/labels/LabelsPage'
import { MonitorAddress } from '@/screens/labels/system/MonitorAddress'
import { LockScreen } from '@/screens/lock/LockScreen'
import { ChangePasscode } from '@/screens/passcode/ChangePasscode'
import { PasscodeSettings } from '@/screens/passcode/PasscodeSettings'
import { CreatePasscode } from '@/screens/passcode/CreatePasscode'
import { ClaimCodeScreen } from '@/screens/points/ClaimCodeScreen'
import { PointsScreen } from '@/screens/points/PointsScreen'
import { ReferralScreen } from '@/screens/referral/ReferralScreen'
import { ImageDetail } from '@/screens/imageDetail/ImageDetail'
import { OfflineMode } from '@/screens/offline/OfflineMode'
import { NotFoundPage } from '@/screens/notFound/NotFoundPage'
import { Debug } from '@/screens/debug/Debug'
import { FeedScreen } from '@/screens/feed/FeedScreen'
import { SmartMoneyMoves } from '@/screens/moneyFlow/SmartMoneyMoves'
import { TopFirstTimePurchases } from '@/screens/moneyFlow/TopFirstTimePurchases'
import { NotificationSettings } from '@/screens/notifications/settings/NotificationSettings'
import { NotificationsScreen } from '@/screens/notifications/NotificationsScreen'
import { PartnerScreen } from '@/screens/partner/PartnerScreen'
import { ScanWallet, SearchPage } from '@/screens/search/SearchPage'
import { SignalPage } from '@/screens/signals/page/SignalPage'
import { SignalsScreen } from '@/screens/signals/SignalsScreen'
import { SmartTraders } from '@/screens/smartTrader/SmartTraders'
import { SearchTokens } from '@/screens/tokenMonitor/SearchTokens'
import { BuildVisualizer } from '@/screens/visualizer/build/BuildVisualizer'
import { MyGraphs } from '@/screens/visualizer/MyGraphs'
import { VisualizerScreen } from '@/screens/visualizer/VisualizerScreen'
import { AddressPage } from '@/screens/targets/address/AddressPage'
import { EntityPage } from '@/screens/targets/entity/EntityPage'
import { TokenPage } from '@/screens/targets/token/TokenPage'
import { TokenMonitor } from '@/screens/tokenMonitor/TokenMonitor'
import { HoldingScreen } from '@/screens/wallet/HoldingScreen'
import { ImportToken } from '@/screens/wallet/ImportToken'
import { AllCollections } from '@/screens/wallet/nfts/AllCollections'
import { CollectionScreen } from '@/screens/wallet/nfts/CollectionScreen'
import { ActivityScreen } from '@/screens/wallet/activity/ActivityScreen'
import { WalletScreen } from '@/screens/wallet/tab/WalletScreen'
import { SendNft } from '@/screens/wallet/send/SendNft'
import { SendToken } from '@/screens/wallet/send/SendToken'
import { CreateWallet } from '@/screens/wallet/setup/CreateWallet'
import { SetupWallet } from '@/screens/wallet/setup/SetupWallet'
import { Scanner } from '@/screens/scanner/Scanner'
import { AddAccount } from '@/screens/wallet/accounts/AddAccount'
import { ImportAccount } from '@/screens/wallet/accounts/ImportAccount'

type Page = {
  getComponent: () => ComponentType
  /** Two pages with different keys stand on the stack side by side; without one a page is opened once. */
  getId?: (given: { params?: any }) => string | undefined
}

/**
 * The pages that cover the whole screen. The main page with its tabs stands below them all. Their code is read when they are first
 * opened, since Metro reads an import where its name is used: here inside the functions.
 */
export const pages: Partial<Record<AppRoute, Page>> = {
  [AppRoute.CREATE_PASSCODE]: { getComponent: () => CreatePasscode },
  [AppRoute.SETUP_WALLET]: { getComponent: () => SetupWallet },
  [AppRoute.SEE_ALL_NFT_COLLECTIONS]: { getComponent: () => AllCollections },
  [AppRoute.NFT_COLLECTIONS]: { getComponent: () => CollectionScreen },
  [AppRoute.IMPORT_ACCOUNT]: { getComponent: () => ImportAccount },
  [AppRoute.CREATE_WALLET]: { getComponent: () => CreateWallet },
  [AppRoute.VERIFY_ACCOUNT]: { getComponent: () => LockScreen },
  [AppRoute.SCANNER]: { getComponent: () => Scanner },
  [AppRoute.ACTIVITY_HISTORY]: { getComponent: () => ActivityScreen },
  [AppRoute.SETTING]: { getComponent: () => Settings },
  [AppRoute.NOTIFICATION_SETTING]: { getComponent: () => NotificationSettings },
  [AppRoute.CONTACTS]: { getComponent: () => Contacts },
  [AppRoute.CHANGE_PASSCODE]: { getComponent: () => ChangePasscode },
  [AppRoute.IMPORT_TOKEN]: { getComponent: () => ImportToken },
  [AppRoute.SEND_NFT]: { getComponent: () => SendNft },
  [AppRoute.SEND_TOKEN]: { getComponent: () => SendToken },
  [AppRoute.BACKUP]: { getComponent: () => BackupWallet },
  [AppRoute.SELECT_PHOTO]: { getComponent: () => SelectPhoto },
  [AppRoute.CROP_PHOTO]: { getComponent: () => CropPhoto },
  [AppRoute.IMAGE_DETAIL]: { getComponent: () => ImageDetail },
  [AppRoute.ABOUT]: { getComponent: () => About },
  [AppRoute.HELP_AND_SUPPORT]: { getComponent: () => Help },
  [AppRoute.WALLETCONNECT_SESSIONS]: { getComponent: () => DappsScreen },
  [AppRoute.WEBVIEW]: { getComponent: () => WebPage },
  [AppRoute.CLAIM_REWARD]: { getComponent: () => ClaimCodeScreen },
  [AppRoute.OFFLINE_MODE]: { getComponent: () => OfflineMode },
  [AppRoute.CONFIRM_EMAIL]: { getComponent: () => ConfirmEmail },
  [AppRoute.REFERRAL]: { getComponent: () => ReferralScreen },
  [AppRoute.TOKEN_DETAIL]: { getComponent: () => HoldingScreen },
  [AppRoute.ADD_ACCOUNT]: { getComponent: () => AddAccount },
  [AppRoute.NOTIFICATION]: { getComponent: () => NotificationsScreen },
  [AppRoute.TOKEN_PAGE]: { getComponent: () => TokenPage },
  [AppRoute.ADDRESS_PAGE]: { getComponent: () => AddressPage, getId: ({ params }) => String(params?.address) },
  [AppRoute.VISUALIZER]: { getComponent: () => VisualizerScreen, getId: ({ params }) => String(params?.id) },
  [AppRoute.SIGNAL_DETAIL]: { getComponent: () => SignalPage, getId: ({ params }) => String(params?.id) },
  [AppRoute.TOKEN_MONITOR]: { getComponent: () => TokenMonitor },
  [AppRoute.SCAN_WALLET]: { getComponent: () => ScanWallet },
  [AppRoute.BUILD_VISUALIZER]: { getComponent: () => BuildVisualizer },
  [AppRoute.SMART_TRADER]: { getComponent: () => SmartTraders },
  [AppRoute.MY_VISUALIZER]: { getComponent: () => MyGraphs },
  [AppRoute.EDIT_PROFILE]: { getComponent: () => EditProfile },
  [AppRoute.PASSCODE_N_BIOMETRICS]: { getComponent: () => PasscodeSettings },
  [AppRoute.LABEL_ENTITY]: { getComponent: () => LabelsPage },
  [AppRoute.CREATE_LABEL]: { getComponent: () => LabelEditor },
  [AppRoute.ENTITIES]: { getComponent: () => EntitiesPage },
  [AppRoute.CREATE_ENTITY]: { getComponent: () => EntityEditor },
  [AppRoute.ENTITY_DETAIL]: { getComponent: () => EntityPage },
  [AppRoute.SEARCH_ALL]: { getComponent: () => SearchPage },
  [AppRoute.MONITOR_ADDRESS]: { getComponent: () => MonitorAddress },
  [AppRoute.BROWSER]: { getComponent: () => BrowserScreen, getId: ({ params }) => String(params?.url) },
  [AppRoute.ALERTS_BY_CONFIG]: { getComponent: () => AlertsByConfig },
  [AppRoute.TOP_FIRST_TIME_PURCHASES]: { getComponent: () => TopFirstTimePurchases },
  [AppRoute.SMART_MONEY_MOVES]: { getComponent: () => SmartMoneyMoves },
  [AppRoute.MY_POINTS]: { getComponent: () => PointsScreen },
  [AppRoute.AIRDROP_PROGRAM]: { getComponent: () => AirdropScreen },
  [AppRoute.PARTNER_INTEGRATION]: { getComponent: () => PartnerScreen },
  [AppRoute.SEARCH_BY_TOKEN_SYMBOL]: { getComponent: () => SearchTokens },
  [AppRoute.NOT_FOUND]: { getComponent: () => NotFoundPage },
  [AppRoute.ALERT]: { getComponent: () => AlertFeed },
  [AppRoute.API_INTEGRATION]: { getComponent: () => ApiKeysScreen },
  [AppRoute.DEBUG]: { getComponent: () => Debug },
}

/** The five tabs, in their order. */
export const tabs = {
  [AppRoute.FEED]: () => FeedScreen,
  [AppRoute.HOME]: () => SignalsScreen,
  [AppRoute.NOTIFICATION]: () => NotificationsScreen,
  [AppRoute.WALLET]: () => WalletScreen,
  [AppRoute.ACCOUNT]: () => AccountScreen,
} satisfies Partial<Record<AppRoute, () => ComponentType>>
