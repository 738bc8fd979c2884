import { useMemo } from 'react'
import { useDispatch, useSelector } from 'react-redux'
import { ownedBy } from '@/store/request'
import { selectedAccountIdSelector } from './engine/selectors'
import type { RootState } from './state'

export const useAppSelector = useSelector.withTypes<RootState>()

/**
 * Requests that a view dispatches belong to the account that the view was rendered for, even if another account is selected
 * before they are sent. The function changes with the account, so an effect that must run only once calls it in a
 * `useEffectEvent`.
 */
export function useAppDispatch() {
  const dispatch = useDispatch()
  const accountId = useAppSelector(selectedAccountIdSelector)
  return useMemo((): typeof dispatch => (action) => dispatch(ownedBy(accountId, action)), [dispatch, accountId])
}
