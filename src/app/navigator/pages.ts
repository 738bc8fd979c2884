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
import type { LaterRoute } from './pageOf'

/**
 * All pages but the main one and its first tab. Metro runs an imported module when its name is first used. Since the names are
 * used inside functions, the code of a page runs only when the user opens it.
 */
export const pages: Record<LaterRoute, () => ComponentType> = {
  [AppRoute.CREATE_PASSCODE]: () => CreatePasscode,
  [AppRoute.SETUP_WALLET]: () => SetupWallet,
  [AppRoute.SEE_ALL_NFT_COLLECTIONS]: () => AllCollections,
  [AppRoute.NFT_COLLECTIONS]: () => CollectionScreen,
  [AppRoute.IMPORT_ACCOUNT]: () => ImportAccount,
  [AppRoute.CREATE_WALLET]: () => CreateWallet,
  [AppRoute.VERIFY_ACCOUNT]: () => LockScreen,
  [AppRoute.SCANNER]: () => Scanner,
  [AppRoute.ACTIVITY_HISTORY]: () => ActivityScreen,
  [AppRoute.SETTING]: () => Settings,
  [AppRoute.NOTIFICATION_SETTING]: () => NotificationSettings,
  [AppRoute.CONTACTS]: () => Contacts,
  [AppRoute.CHANGE_PASSCODE]: () => ChangePasscode,
  [AppRoute.IMPORT_TOKEN]: () => ImportToken,
  [AppRoute.SEND_NFT]: () => SendNft,
  [AppRoute.SEND_TOKEN]: () => SendToken,
  [AppRoute.BACKUP]: () => BackupWallet,
  [AppRoute.SELECT_PHOTO]: () => SelectPhoto,
  [AppRoute.CROP_PHOTO]: () => CropPhoto,
  [AppRoute.IMAGE_DETAIL]: () => ImageDetail,
  [AppRoute.ABOUT]: () => About,
  [AppRoute.HELP_AND_SUPPORT]: () => Help,
  [AppRoute.WALLETCONNECT_SESSIONS]: () => DappsScreen,
  [AppRoute.WEBVIEW]: () => WebPage,
  [AppRoute.CLAIM_REWARD]: () => ClaimCodeScreen,
  [AppRoute.OFFLINE_MODE]: () => OfflineMode,
  [AppRoute.CONFIRM_EMAIL]: () => ConfirmEmail,
  [AppRoute.REFERRAL]: () => ReferralScreen,
  [AppRoute.TOKEN_DETAIL]: () => HoldingScreen,
  [AppRoute.ADD_ACCOUNT]: () => AddAccount,
  [AppRoute.NOTIFICATION]: () => NotificationsScreen,
  [AppRoute.TOKEN_PAGE]: () => TokenPage,
  [AppRoute.ADDRESS_PAGE]: () => AddressPage,
  [AppRoute.VISUALIZER]: () => VisualizerScreen,
  [AppRoute.SIGNAL_DETAIL]: () => SignalPage,
  [AppRoute.TOKEN_MONITOR]: () => TokenMonitor,
  [AppRoute.SCAN_WALLET]: () => ScanWallet,
  [AppRoute.BUILD_VISUALIZER]: () => BuildVisualizer,
  [AppRoute.SMART_TRADER]: () => SmartTraders,
  [AppRoute.MY_VISUALIZER]: () => MyGraphs,
  [AppRoute.EDIT_PROFILE]: () => EditProfile,
  [AppRoute.PASSCODE_N_BIOMETRICS]: () => PasscodeSettings,
  [AppRoute.LABEL_ENTITY]: () => LabelsPage,
  [AppRoute.CREATE_LABEL]: () => LabelEditor,
  [AppRoute.ENTITIES]: () => EntitiesPage,
  [AppRoute.CREATE_ENTITY]: () => EntityEditor,
  [AppRoute.ENTITY_DETAIL]: () => EntityPage,
  [AppRoute.SEARCH_ALL]: () => SearchPage,
  [AppRoute.MONITOR_ADDRESS]: () => MonitorAddress,
  [AppRoute.BROWSER]: () => BrowserScreen,
  [AppRoute.ALERTS_BY_CONFIG]: () => AlertsByConfig,
  [AppRoute.TOP_FIRST_TIME_PURCHASES]: () => TopFirstTimePurchases,
  [AppRoute.SMART_MONEY_MOVES]: () => SmartMoneyMoves,
  [AppRoute.MY_POINTS]: () => PointsScreen,
  [AppRoute.AIRDROP_PROGRAM]: () => AirdropScreen,
  [AppRoute.PARTNER_INTEGRATION]: () => PartnerScreen,
  [AppRoute.SEARCH_BY_TOKEN_SYMBOL]: () => SearchTokens,
  [AppRoute.NOT_FOUND]: () => NotFoundPage,
  [AppRoute.ALERT]: () => AlertFeed,
  [AppRoute.API_INTEGRATION]: () => ApiKeysScreen,
  [AppRoute.DEBUG]: () => Debug,
  // Tabs.
  [AppRoute.HOME]: () => SignalsScreen,
  [AppRoute.WALLET]: () => WalletScreen,
  [AppRoute.ACCOUNT]: () => AccountScreen,
}
