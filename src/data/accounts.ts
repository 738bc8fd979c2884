import { selectedAccountIdSelector } from '@/data/engine/selectors'
import type { RootState } from '@/data/state'
import type { Accounts } from '@/store/request'

/**
 * The accounts that requests can be made for. For an account that is not selected, `stateOf` returns the state as if it were
 * selected, on the chain that it last used.
 */
export const accounts: Accounts<RootState> = {
  selected: selectedAccountIdSelector,
  stateOf(state, accountId) {
    if (!accountId || accountId === selectedAccountIdSelector(state)) return state
    const { chainId, chainType, address } = state.wallet.accountData[accountId] ?? {}
    const { backgroundState } = state.engine
    const TavrinKeyringController = {
      ...backgroundState.TavrinKeyringController,
      selectedAccountId: accountId,
      selectedChainId: chainId,
      selectedChainType: chainType,
      selectedAddress: address,
    }
    return { ...state, engine: { ...state.engine, backgroundState: { ...backgroundState, TavrinKeyringController } } }
  },
}
