import { selectedAccountIdSelector } from '@/data/engine/selectors'
import type { RootState } from '@/data/state'
import type { Accounts } from '@/store/request'

/** For whom requests are made. Whoever is selected no longer has the chain and the address that he was last seen with. */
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
