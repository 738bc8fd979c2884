import { selectedChainIdSelector } from '@/data/engine/selectors'
import { useAppSelector } from '@/data/useAppSelector'

/** The network with this chain id, undefined if the wallet does not know it. */
export const useNetwork = (chainId?: number) =>
  useAppSelector(({ general }) => general.RPCs.find(({ chain_id }) => chain_id === chainId))

export const useSelectedNetwork = () => useNetwork(useAppSelector(selectedChainIdSelector))
