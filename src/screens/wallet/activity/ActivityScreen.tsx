import { useRoute } from '@react-navigation/native'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import type { RouteParams } from '@/config/routes'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { HeaderView } from '@/ui/pages/HeaderView'
import { useClasses } from '@/ui/theme/theme'
import { activitiesSelector } from './activities'
import { ActivityList } from './ActivityList'

/** The selected account's transactions on the selected chain, or only those with one contract. */
export function ActivityScreen() {
  const tw = useClasses()
  const { top } = useSafeAreaInsets()
  const { contractAddress } = (useRoute().params ?? {}) as NonNullable<RouteParams['ActivityHistory']>
  const activities = useAppSelector((state) => activitiesSelector(state, contractAddress))
  return (
    <View style={[tw('flex-1 bg-card'), { paddingTop: top }]}>
      <HeaderView title={strings('wallet.activity')} />
      <ActivityList activities={activities} empty={{ icon: 'IconReceipt', message: strings('point.no_activity_yet') }} />
    </View>
  )
}
