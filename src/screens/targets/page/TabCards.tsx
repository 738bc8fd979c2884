import type { ReactNode } from 'react'
import { strings } from '@/i18n/strings'
import type { useRequest } from '@/store/useRequest'
import { EmptyView } from '@/ui/EmptyView'
import { AnimatedRefreshControl } from '@/ui/lists/AnimatedRefreshControl'
import { FailedView } from '@/ui/lists/FailedView'
import { LoadingCards } from '@/ui/lists/LoadingCards'
import { TabScroll } from './TabList'
import { useTabPlace } from './tabPlace'

type Props = {
  request: ReturnType<typeof useRequest>
  /** Whether it has been answered. */
  isKnown: boolean
  isEmpty: boolean
  children: ReactNode
}

/** A tab of cards that one request fills. */
export function TabCards({ request, isKnown, isEmpty, children }: Props) {
  const { room } = useTabPlace()
  const { loading, failed, refreshing, refresh, ask } = request
  const instead = () => {
    if (isKnown) return <EmptyView message={strings('token_page.no_data')} />
    return failed && !loading ? <FailedView onRetry={ask} /> : <LoadingCards />
  }
  return (
    <TabScroll refreshControl={<AnimatedRefreshControl refreshing={refreshing} onRefresh={refresh} progressViewOffset={room} />}>
      {isEmpty ? instead() : children}
    </TabScroll>
  )
}
