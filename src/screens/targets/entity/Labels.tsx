import { View } from 'react-native'
import { AppRoute } from '@/config/routes'
import type { OnchainLabel } from '@/data/label/records'
import { strings } from '@/i18n/strings'
import { LabelCard } from '@/screens/labels/LabelCard'
import { TabList } from '@/screens/targets/page/TabList'
import type { useRequest } from '@/store/useRequest'
import { navigate } from '@/ui/navigation'
import { useClasses } from '@/ui/theme/theme'

/** The addresses of an entity. */
export function Labels({ labels, request }: { labels: OnchainLabel[]; request: ReturnType<typeof useRequest> }) {
  const tw = useClasses()
  return (
    <View style={tw('flex-1 bg-card')}>
      <TabList
        isWhole
        data={labels}
        request={request}
        keyOf={({ address }) => address}
        renderItem={(label) => (
          <LabelCard label={label} onPress={() => navigate(AppRoute.ADDRESS_PAGE, { address: label.address })} />
        )}
        between="room"
        empty={strings('notification.no_result_found')}
        contentContainerStyle={tw('pt-3')}
      />
    </View>
  )
}
