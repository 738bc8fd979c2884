import { CHAIN_LIST_DEFAULT } from '@/config/chains'
import { EChainType } from '@/config/chainTypes'

/** New accounts start on it. */
export const firstChainId = CHAIN_LIST_DEFAULT[0].chainId

/**
 * The family of a chain. Families whose chains have no numbers of their own are counted by the app and its back end:
 * Solana, of type 2, has 2020000000 and its test network 2020000001.
 */
export function chainTypeOf(chainId: number): EChainType {
  const ownNumbers = Object.values(EChainType).filter((type) => type !== EChainType.EVM)
  return ownNumbers.find((type) => [0, 1].includes(chainId - 2_000_000_000 - type * 10_000_000)) ?? EChainType.EVM
}
