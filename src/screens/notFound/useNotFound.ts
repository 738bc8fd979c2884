import { useEffect, useEffectEvent } from 'react'
import { AppRoute } from '@/config/routes'
import { isRefusal } from '@/store/isRefusal'
import { useReplace } from '@/ui/ownPage'

/**
 * Replaces the page when the back end does not know its token, address or graph: `info` is null, or the request was refused.
 * Other failures, such as a lost connection, do not count.
 */
export function useNotFound(info: object | null | undefined, failed: string | undefined) {
  const isUnknown = info === null || (info === undefined && isRefusal(failed))
  const replace = useReplace()
  const leave = useEffectEvent(() => replace(AppRoute.NOT_FOUND))
  useEffect(() => {
    if (isUnknown) leave()
  }, [isUnknown])
}
