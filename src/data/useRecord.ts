import { useEffect, useRef } from 'react'
import type { useRequest } from '@/store/useRequest'
import type { RootState } from './state'
import { useAppSelector } from './useAppSelector'

/**
 * The record that a request brings, beside how the request goes:
 * `useRecord(useRequest(getSignalDetail, { signal_id }), (state) => signalDetailSelector(state, signal_id))`.
 * Only the targets answered last are kept, so a view that has been covered for long may have to ask again.
 */
export function useRecord<Value>(request: ReturnType<typeof useRequest>, select: (state: RootState) => Value | undefined) {
  const record = useAppSelector(select)
  const hadRecord = useRef(false)
  const { ask, loading } = request
  useEffect(() => {
    if (record !== undefined) hadRecord.current = true
    else if (hadRecord.current && !loading) {
      hadRecord.current = false
      ask()
    }
  }, [record, loading, ask])
  return { ...request, record }
}
