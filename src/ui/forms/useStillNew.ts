import { isEqual, union } from 'es-toolkit'
import { useState } from 'react'
import { useIsSeen } from '@/store/front'

/** The ids of what is new on a page, and of what has been while its reader was there: its marks stay until he leaves. */
export function useStillNew(newIds: number[]) {
  const isSeen = useIsSeen()
  const [held, setHeld] = useState(newIds)
  const now = isSeen ? union(held, newIds) : newIds
  if (!isEqual(now, held)) setHeld(now)
  return now
}
