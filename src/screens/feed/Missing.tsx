import type { ReactNode } from 'react'
import { strings } from '@/i18n/strings'
import type { useRequest } from '@/store/useRequest'
import { EmptyView } from '@/ui/pages/EmptyView'
import { FailedView } from '@/ui/lists/FailedView'

type Props = { request: ReturnType<typeof useRequest>; loading: ReactNode }

/** Shown in place of missing data: the request is loading, has failed, or has found nothing. */
export function Missing({ request, loading }: Props) {
  if (request.failed) return <FailedView onRetry={request.ask} />
  return request.loading ? loading : <EmptyView message={strings('general.no_data')} />
}
