import { useMemo } from 'react'
import { useDispatch, useSelector } from 'react-redux'
import { ownedBy } from '@/store/request'
import { selectedAccountIdSelector } from './engine/selectors'
import type { RootState } from './state'

export const useAppSelector = useSelector.withTypes<RootState>()

/**
 * What a view asks for belongs to the account that it is drawn for: also when it waits for something first, and another account is
 * selected by then. Another account brings another function: an effect that must ask once calls it in a `useEffectEvent`.
 */
export function useAppDispatch() {
  const dispatch = useDispatch()
  const accountId = useAppSelector(selectedAccountIdSelector)
  return useMemo((): typeof dispatch => (action) => dispatch(ownedBy(accountId, action)), [dispatch, accountId])
}
