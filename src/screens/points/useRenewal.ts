import { useCallback } from 'react'
import { useFront } from '@/store/front'
import type { useRequest } from '@/store/useRequest'

/**
 * Asks again whenever the page comes to the front, however young the answer is: the user has been away to earn points or to
 * spend them.
 */
export function useRenewal({ renew }: Pick<ReturnType<typeof useRequest>, 'renew'>) {
  const look = useCallback((isThere: boolean) => isThere && renew(), [renew])
  useFront(look)
}
