import type { ReactNode } from 'react'
import { View } from 'react-native'
import { strings } from '@/i18n/strings'
import type { useRequest } from '@/store/useRequest'
import { EmptyView } from '@/ui/pages/EmptyView'
import { AnimatedRefreshControl } from '@/ui/lists/AnimatedRefreshControl'
import { FailedView } from '@/ui/lists/FailedView'
import { LoadingCards } from '@/ui/lists/LoadingCards'
import { TabScroll } from './TabList'
import { useTabPlace } from './tabPlace'

type Props = {
  request: ReturnType<typeof useRequest>
  /** Whether the request has been answered. */
  isKnown: boolean
  isEmpty: boolean
  children: ReactNode
  /** Content of another request. It is shown even if this request fails. */
  below?: ReactNode
}

/** A tab of cards that one request fills. */
export function TabCards({ request, isKnown, isEmpty, children, below }: Props) {
  const { room } = useTabPlace()
  const { loading, failed, refreshing, refresh, ask } = request
  const instead = () => {
    if (isKnown) return <EmptyView message={strings('token_page.no_data')} />
    return failed && !loading ? <FailedView onRetry={ask} /> : <LoadingCards />
  }
  return (
    <TabScroll refreshControl={<AnimatedRefreshControl refreshing={refreshing} onRefresh={refresh} progressViewOffset={room} />}>
      {isEmpty ? <View style={{ flexGrow: below ? 0 : 1, minHeight: 300, margin: -16 }}>{instead()}</View> : children}
      {below}
    </TabScroll>
  )
}
