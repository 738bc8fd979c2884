import { RefreshControl } from 'react-native'
import Animated from 'react-native-reanimated'

/** Pull to refresh, for `refreshControl` of any vertical list or ScrollView, animated ones too. */
export const AnimatedRefreshControl = Animated.createAnimatedComponent(RefreshControl)
