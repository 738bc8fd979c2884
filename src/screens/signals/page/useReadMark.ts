import { useEffect, useEffectEvent, useState } from 'react'
import { userMarkSignalRead } from '@/data/user/requests'
import { useAppDispatch } from '@/data/useAppSelector'

const STAY_MS = 3000
const SHARE = 0.25

/**
 * Tells, once a visit, that a signal has been read: the reader has stayed for three seconds and come a quarter of the way.
 * Gives the function that hears how far the reader is.
 */
export function useReadMark(signal_id: string) {
  const dispatch = useAppDispatch()
  const [hasStayed, setHasStayed] = useState(false)
  const [hasScrolled, setHasScrolled] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setHasStayed(true), STAY_MS)
    return () => clearTimeout(timer)
  }, [])
  const mark = useEffectEvent(() => void dispatch(userMarkSignalRead({ signal_id })))
  useEffect(() => {
    if (hasStayed && hasScrolled) mark()
  }, [hasStayed, hasScrolled, signal_id])

  return (share: number) => {
    if (share >= SHARE) setHasScrolled(true)
  }
}
