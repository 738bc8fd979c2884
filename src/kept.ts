// Nothing uses these yet, and they are kept all the same. Whoever uses one takes its line away; whatever else is unused goes.

// What a page in a browser with a wallet may ask, and which pages have been allowed to.
export { providerOf } from './walletconnect/provider/pageProvider'
export { approveHost, approveHosts, clearHosts, rejectHost, setPrivacyMode, setThirdPartyApiMode } from './data/privacy/slice'

// Alerts on prices, tags and dapps, which the back end serves.
export { dappAlertsSelector, topicsSelector } from './data/topics/selectors'

// Codes that the back end sends, and saved records hold.
export { ActivityStatus } from './data/transaction/codes'
export { EditType, QuestSubTypeAchievement, QuestSubTypeDaily, QuestSubTypeNewbie, UserRole } from './data/user/records'

// What is fetched or saved already, and no page shows.
export {
  eventQuestDetailSelector,
  eventQuestsSelector,
  isFetchingGetReferralClaimHistorySelector,
  referralClaimHistorySelector,
} from './data/user/selectors'
export { isAccountInitiatedSelector, persistedDataSelector } from './data/wallet/selectors'
export { isAppActiveSelector, isHideSplashScreenSelector, showSplashScreen } from './data/nonPersist/slice'
export { hideVisualizerBuildModal } from './data/ui/slice'

// Parts of the kit for the next pages. The gallery has them all.
export { Article } from './ui/text/Article'
export { Banner } from './ui/Banner'
export { CloseHeaderView } from './ui/pages/CloseHeaderView'
export { LineChart } from './ui/pictures/LineChart'
export { RatingStars } from './ui/forms/RatingStars'
export { TitleWithSeeAll } from './ui/cards/TitleWithSeeAll'
export { useThemeColor } from './ui/theme/theme'
