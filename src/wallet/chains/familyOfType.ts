import { EChainType } from '@/config/chainTypes'
import { aptosFamily } from './aptos/aptosFamily'
import type { ChainFamily } from './ChainFamily'
import { evmFamily } from './evm/evmFamily'
import { nearFamily } from './near/nearFamily'
import { solanaFamily } from './solana/solanaFamily'
import { suiFamily } from './sui/suiFamily'

/** Each kind of chain that the wallet knows. The code of a family runs when it is first asked for: most users have one or two. */
const chainFamilies: Record<EChainType, () => ChainFamily> = {
  [EChainType.EVM]: () => evmFamily,
  [EChainType.SOLANA]: () => solanaFamily,
  [EChainType.APTOS]: () => aptosFamily,
  [EChainType.NEAR]: () => nearFamily,
  [EChainType.SUI]: () => suiFamily,
}

/** A family that is not known counts as EVM. */
export const familyOfType = (chainType: EChainType) => chainFamilies[chainType]?.() ?? evmFamily
