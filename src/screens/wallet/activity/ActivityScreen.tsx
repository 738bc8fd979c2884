import { useRoute } from '@react-navigation/native'
import { FlashList } from '@shopify/flash-list'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import type { RouteParams } from '@/config/routes'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { EmptyView } from '@/ui/EmptyView'
import { FocusAwareStatusBar } from '@/ui/FocusAwareStatusBar'
import { HeaderView } from '@/ui/HeaderView'
import { Icon } from '@/ui/icons/Icon'
import { RowKey } from '@/ui/lists/Afresh'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { activitiesSelector } from './activities'
import { ActivityRow } from './ActivityRow'

/** All that the selected account has sent and received on the selected chain, or what went through one contract. */
export function ActivityScreen() {
  const tw = useClasses()
  const { iconSecondary } = useAppColor()
  const { top, bottom } = useSafeAreaInsets()
  const { contractAddress } = (useRoute().params ?? {}) as NonNullable<RouteParams['ActivityHistory']>
  const activities = useAppSelector((state) => activitiesSelector(state, contractAddress))
  return (
    <View style={[tw('flex-1 bg-bgPrimary dark:bg-bgDarkPrimary'), { paddingTop: top }]}>
      <FocusAwareStatusBar />
      <HeaderView title={strings('wallet.activity')} />
      <FlashList
        data={activities}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => (
          <RowKey value={item.id}>
            <ActivityRow record={item} />
          </RowKey>
        )}
        ItemSeparatorComponent={Gap}
        ListEmptyComponent={
          <EmptyView
            message={strings('point.no_activity_yet')}
            picture={<Icon name="IconReceipt" size={45} color={iconSecondary} />}
          />
        }
        ListEmptyComponentStyle={{ flexGrow: 1 }}
        style={tw('bg-bgTertiary dark:bg-bgDarkTertiary')}
        contentContainerStyle={{ flexGrow: 1, paddingHorizontal: 16, paddingTop: 12, paddingBottom: 16 + bottom }}
      />
    </View>
  )
}

const Gap = () => <View style={{ height: 12 }} />
