/** Pull to refresh, for `refreshControl` of any vertical list or ScrollView, animated ones too. */
export { RefreshControl as AnimatedRefreshControl } from 'react-native'
