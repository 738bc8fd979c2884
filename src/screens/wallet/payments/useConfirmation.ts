import { useCallback, useEffect, useEffectEvent, useSyncExternalStore } from 'react'
import { useAppSelector } from '@/data/useAppSelector'
import type { Confirmation } from '@/wallet/payments/Confirmation'

/** The state of a payment that waits for the user: its fee, and whether it is being estimated or confirmed. */
export function useFee(confirmation: Confirmation) {
  const watch = useCallback((listener: () => void) => confirmation.state.subscribe(listener), [confirmation])
  return useSyncExternalStore(watch, () => confirmation.state.value)
}

/**
 * Returns the state of the payment, as `useFee` does, and what prevents the payment. `onOver` is called when its account or chain
 * is no longer selected.
 */
export function useConfirmation(confirmation: Confirmation, onOver: () => void) {
  const state = useFee(confirmation)
  const obstacle = useAppSelector((store) => confirmation.obstacle(state, store))
  const isCurrent = useAppSelector((store) => confirmation.isCurrent(store))
  const end = useEffectEvent(onOver)
  useEffect(() => {
    if (!isCurrent) end()
  }, [isCurrent])
  return { ...state, obstacle }
}
