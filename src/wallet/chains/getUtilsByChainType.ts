import { EChainType } from '@/config/domain'
import { AptosUtils } from './aptos/AptosUtils'
import type { ChainUtils } from './ChainUtils'
import { EvmUtils } from './evm/EvmUtils'
import { NearUtils } from './near/NearUtils'
import { SolanaUtils } from './solana/SolanaUtils'
import { SuiUtils } from './sui/SuiUtils'

const families: Partial<Record<EChainType, ChainUtils>> = {
  [EChainType.EVM]: EvmUtils,
  [EChainType.SOLANA]: SolanaUtils,
  [EChainType.APTOS]: AptosUtils,
  [EChainType.NEAR]: NearUtils,
  [EChainType.SUI]: SuiUtils,
}

/** A family that is not known counts as EVM. */
export const getUtilsByChainType = (chainType: EChainType) => families[chainType] ?? EvmUtils
