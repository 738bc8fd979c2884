import type { ReactElement } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import type { TransactionMeta } from '@/data/engine/chainRecords'
import { EmptyView } from '@/ui/pages/EmptyView'
import { Icon, type IconName } from '@/ui/icons/Icon'
import { RowKey } from '@/ui/lists/ResetPerRecord'
import { List } from '@/ui/lists/List'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { ActivityRow } from './ActivityRow'

type Props = {
  activities: TransactionMeta[]
  empty: { icon: IconName; message: string }
  header?: ReactElement
  footer?: ReactElement
}

/** A list of transactions below a header. */
export function ActivityList({ activities, empty, header, footer }: Props) {
  const tw = useClasses()
  const { iconSecondary } = useAppColor()
  const { bottom } = useSafeAreaInsets()
  return (
    <List
      data={activities}
      keyExtractor={({ id }) => id}
      renderItem={({ item }) => (
        <RowKey value={item.id}>
          <ActivityRow record={item} />
        </RowKey>
      )}
      ItemSeparatorComponent={Gap}
      ListHeaderComponent={header}
      ListFooterComponent={footer}
      ListEmptyComponent={
        <EmptyView message={empty.message} picture={<Icon name={empty.icon} size={45} color={iconSecondary} />} />
      }
      ListEmptyComponentStyle={tw('grow')}
      style={tw('bg-page')}
      contentContainerStyle={{ flexGrow: 1, paddingHorizontal: 16, paddingTop: 12, paddingBottom: 16 + bottom }}
    />
  )
}

const Gap = () => <View style={{ height: 12 }} />
