import type { ComponentType } from 'react'
import { AppRoute } from '@/config/routes'
import { AccountScreen } from '@/screens/account/AccountScreen'
import { ConfirmEmail } from '@/screens/account/ConfirmEmail'
import { EditProfile } from '@/screens/account/EditProfile'
import { CropPhoto } from '@/screens/account/photo/CropPhoto'
import { SelectPhoto } from '@/screens/account/photo/SelectPhoto'
import { BackupWallet } from '@/screens/backup/BackupWallet'
import { BrowserScreen } from '@/screens/browser/BrowserScreen'
import { WebPage } from '@/screens/browser/WebPage'
import { DappsScreen } from '@/screens/dapps/DappsScreen'
import { EntityEditor } from '@/screens/labels/editor/EntityEditor'
import { LabelEditor } from '@/screens/labels/editor/LabelEditor'
import { EntitiesPage, LabelsPage } from '@/screens/labels/LabelsPage'
import { LockScreen } from '@/screens/lock/LockScreen'
import { ChangePasscode } from '@/screens/passcode/ChangePasscode'
import { CreatePasscode } from '@/screens/passcode/CreatePasscode'
import { ImageDetail } from '@/screens/imageDetail/ImageDetail'
import { OfflineMode } from '@/screens/offline/OfflineMode'
import { NotFoundPage } from '@/screens/notFound/NotFoundPage'
import { Debug } from '@/screens/debug/Debug'
import { FeedScreen } from '@/screens/feed/FeedScreen'
import { SmartMoneyMoves } from '@/screens/moneyFlow/SmartMoneyMoves'
import { TopFirstTimePurchases } from '@/screens/moneyFlow/TopFirstTimePurchases'
import { SearchPage } from '@/screens/search/SearchPage'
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
import { Placeholder } from '@/screens/placeholder/Placeholder'

type Page = {
  component: ComponentType
  /** Two pages with different keys stand on the stack side by side; without one a page is opened once. */
  getId?: (given: { params?: any }) => string | undefined
}
const soon: Page = { component: Placeholder }

/** The pages that cover the whole screen. The main page with its tabs stands below them all. */
export const pages: Partial<Record<AppRoute, Page>> = {
  [AppRoute.CREATE_PASSCODE]: { component: CreatePasscode },
  [AppRoute.SETUP_WALLET]: { component: SetupWallet },
  [AppRoute.SEE_ALL_NFT_COLLECTIONS]: { component: AllCollections },
  [AppRoute.NFT_COLLECTIONS]: { component: CollectionScreen },
  [AppRoute.IMPORT_ACCOUNT]: { component: ImportAccount },
  [AppRoute.CREATE_WALLET]: { component: CreateWallet },
  [AppRoute.VERIFY_ACCOUNT]: { component: LockScreen },
  [AppRoute.SCANNER]: { component: Scanner },
  [AppRoute.ACTIVITY_HISTORY]: { component: ActivityScreen },
  [AppRoute.SETTING]: soon,
  [AppRoute.NOTIFICATION_SETTING]: soon,
  [AppRoute.CONTACTS]: soon,
  [AppRoute.CHANGE_PASSCODE]: { component: ChangePasscode },
  [AppRoute.IMPORT_TOKEN]: soon,
  [AppRoute.SEND_NFT]: { component: SendNft },
  [AppRoute.SEND_TOKEN]: { component: SendToken },
  [AppRoute.BACKUP]: { component: BackupWallet },
  [AppRoute.SELECT_PHOTO]: { component: SelectPhoto },
  [AppRoute.CROP_PHOTO]: { component: CropPhoto },
  [AppRoute.IMAGE_DETAIL]: { component: ImageDetail },
  [AppRoute.ABOUT]: soon,
  [AppRoute.HELP_AND_SUPPORT]: soon,
  [AppRoute.WALLETCONNECT_SESSIONS]: { component: DappsScreen },
  [AppRoute.WEBVIEW]: { component: WebPage },
  [AppRoute.CLAIM_REWARD]: soon,
  [AppRoute.OFFLINE_MODE]: { component: OfflineMode },
  [AppRoute.REFERRAL]: soon,
  [AppRoute.CONFIRM_EMAIL]: { component: ConfirmEmail },
  [AppRoute.TOKEN_DETAIL]: { component: HoldingScreen },
  [AppRoute.ADD_ACCOUNT]: { component: AddAccount },
  [AppRoute.NOTIFICATION]: soon,
  [AppRoute.TOKEN_PAGE]: { component: TokenPage },
  [AppRoute.ADDRESS_PAGE]: { component: AddressPage, getId: ({ params }) => String(params?.address) },
  [AppRoute.VISUALIZER]: { component: VisualizerScreen, getId: ({ params }) => String(params?.id) },
  [AppRoute.SIGNAL_DETAIL]: { component: SignalPage, getId: ({ params }) => String(params?.id) },
  [AppRoute.TOKEN_MONITOR]: { component: TokenMonitor },
  [AppRoute.SCAN_WALLET]: soon,
  [AppRoute.BUILD_VISUALIZER]: { component: BuildVisualizer },
  [AppRoute.SMART_TRADER]: { component: SmartTraders },
  [AppRoute.MY_VISUALIZER]: { component: MyGraphs },
  [AppRoute.EDIT_PROFILE]: { component: EditProfile },
  [AppRoute.PASSCODE_N_BIOMETRICS]: soon,
  [AppRoute.LABEL_ENTITY]: { component: LabelsPage },
  [AppRoute.CREATE_LABEL]: { component: LabelEditor },
  [AppRoute.ENTITIES]: { component: EntitiesPage },
  [AppRoute.CREATE_ENTITY]: { component: EntityEditor },
  [AppRoute.ENTITY_DETAIL]: { component: EntityPage },
  [AppRoute.SEARCH_ALL]: { component: SearchPage },
  [AppRoute.MONITOR_ADDRESS]: soon,
  [AppRoute.BROWSER]: { component: BrowserScreen, getId: ({ params }) => String(params?.url) },
  [AppRoute.ALERTS_BY_CONFIG]: soon,
  [AppRoute.TOP_FIRST_TIME_PURCHASES]: { component: TopFirstTimePurchases },
  [AppRoute.SMART_MONEY_MOVES]: { component: SmartMoneyMoves },
  [AppRoute.MY_POINTS]: soon,
  [AppRoute.AIRDROP_PROGRAM]: soon,
  [AppRoute.PARTNER_INTEGRATION]: soon,
  [AppRoute.SEARCH_BY_TOKEN_SYMBOL]: { component: SearchTokens },
  [AppRoute.NOT_FOUND]: { component: NotFoundPage },
  [AppRoute.ALERT]: soon,
  [AppRoute.API_INTEGRATION]: soon,
  [AppRoute.DEBUG]: { component: Debug },
}

/** The five tabs, in their order. */
export const tabs = {
  [AppRoute.FEED]: FeedScreen,
  [AppRoute.HOME]: SignalsScreen,
  [AppRoute.NOTIFICATION]: Placeholder,
  [AppRoute.WALLET]: WalletScreen,
  [AppRoute.ACCOUNT]: AccountScreen,
} satisfies Partial<Record<AppRoute, ComponentType>>
