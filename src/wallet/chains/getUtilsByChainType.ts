import { EChainType } from '@/config/domain'
import type { ChainUtils } from './ChainUtils'
import { EvmUtils } from './evm/EvmUtils'
import { SolanaUtils } from './solana/SolanaUtils'

const families: Partial<Record<EChainType, ChainUtils>> = { [EChainType.EVM]: EvmUtils, [EChainType.SOLANA]: SolanaUtils }

/** A family that is not known counts as EVM. */
export const getUtilsByChainType = (chainType: EChainType) => families[chainType] ?? EvmUtils
