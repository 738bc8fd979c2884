import type { ReactNode } from 'react'
import { strings } from '@/i18n/strings'
import type { useRequest } from '@/store/useRequest'
import { EmptyView } from '@/ui/pages/EmptyView'
import { FailedView } from '@/ui/lists/FailedView'

type Props = { request: ReturnType<typeof useRequest>; loading: ReactNode }

/** In the place of what a request should bring: it is on its way, did not come, or there is none. */
export function Missing({ request, loading }: Props) {
  if (request.failed) return <FailedView onRetry={request.ask} />
  return request.loading ? loading : <EmptyView message={strings('general.no_data')} />
}
