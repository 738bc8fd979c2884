import { EChainType } from '@/config/chainTypes'
import { aptosFamily } from './aptos/aptosFamily'
import type { ChainFamily } from './ChainFamily'
import { evmFamily } from './evm/evmFamily'
import { nearFamily } from './near/nearFamily'
import { solanaFamily } from './solana/solanaFamily'
import { suiFamily } from './sui/suiFamily'

/** Functions, so that Metro's `inlineRequires` loads a family's code only when it is first used. */
const chainFamilies: Record<EChainType, () => ChainFamily> = {
  [EChainType.EVM]: () => evmFamily,
  [EChainType.SOLANA]: () => solanaFamily,
  [EChainType.APTOS]: () => aptosFamily,
  [EChainType.NEAR]: () => nearFamily,
  [EChainType.SUI]: () => suiFamily,
}

/** Unknown chain types count as EVM. */
export const familyOfType = (chainType: EChainType) => chainFamilies[chainType]?.() ?? evmFamily
