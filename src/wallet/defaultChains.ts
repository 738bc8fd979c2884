import { CHAIN_LIST_DEFAULT } from '@/config/chains'
import { EChainType } from '@/config/chainTypes'

/** The chain on which new accounts start. */
export const firstChainId = CHAIN_LIST_DEFAULT[0].chainId

/**
 * The family of a chain. Chains outside EVM have no numeric ids of their own, so the app and its back end assign them: Solana, of
 * type 2, has 2020000000 and its test network 2020000001.
 */
export function chainTypeOf(chainId: number): EChainType {
  const ownNumbers = Object.values(EChainType).filter((type) => type !== EChainType.EVM)
  return ownNumbers.find((type) => [0, 1].includes(chainId - 2_000_000_000 - type * 10_000_000)) ?? EChainType.EVM
}
