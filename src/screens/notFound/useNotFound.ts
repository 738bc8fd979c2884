import { useEffect, useEffectEvent } from 'react'
import { AppRoute } from '@/config/routes'
import { isRefusal } from '@/store/isRefusal'
import { useReplace } from '@/ui/ownPage'

/**
 * The page of whom the service does not know gives way to another. Only the service can say so: `info` is null then, or it
 * has refused to tell. Lost answers say nothing of whom they are about.
 */
export function useNotFound(info: object | null | undefined, failed: string | undefined) {
  const isUnknown = info === null || (info === undefined && isRefusal(failed))
  const replace = useReplace()
  const leave = useEffectEvent(() => replace(AppRoute.NOT_FOUND))
  useEffect(() => {
    if (isUnknown) leave()
  }, [isUnknown])
}
