import { decimalsOf } from '@/config/tokens'
import { listedTokenOf } from '@/data/general/selectors'
import type { RootState } from '@/data/state'
import type { Asset } from '@/data/transaction/slice'
import { atAddress } from '@/lib/address'
import type { ChainController } from '@/wallet/chains/ChainController'

/** The decimals of a token as the app itself knows them, or the list has them now, or as they were first heard of. */
export function knownDecimals(state: RootState, { chainId, state: { tokens } }: ChainController, address?: string) {
  const held = atAddress(Object.values(tokens), address)
  return decimalsOf(chainId, address) ?? listedTokenOf(state, chainId, address)?.decimals ?? held?.firstDecimals
}

/**
 * With more decimals than it has, a token leaves many times over under a small number. Of the two who know them neither is believed
 * alone, unless the other knows nothing.
 */
export const isMiscounted = (state: RootState, controller: ChainController, { address, decimals = 0 }: Asset) =>
  decimals > (knownDecimals(state, controller, address) ?? decimals)
