import { selectedChainIdSelector } from '@/data/engine/selectors'
import { useAppSelector } from '@/data/useAppSelector'

/** A chain as the wallet's list has it. */
export const useNetwork = (chainId?: number) =>
  useAppSelector(({ general }) => general.RPCs.find(({ chain_id }) => chain_id === chainId))

export const useSelectedNetwork = () => useNetwork(useAppSelector(selectedChainIdSelector))
