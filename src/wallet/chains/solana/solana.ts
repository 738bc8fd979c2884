import { memoize } from 'es-toolkit'
import { EChainType } from '@/config/domain'
import type { ChainController, ChainWorld } from '@/wallet/chains/ChainController'
import { TransferController } from '@/wallet/chains/TransferController'
import type { ChainFamily } from '@/wallet/contract'
import { SOL_DECIMALS } from './lamports'
import { solanaNodeAt } from './solanaNode'
import { isSolanaAddress, solanaKeyOf, solanaWalletOf } from './solanaWallet'

const transfers = { chainType: EChainType.SOLANA, decimals: SOL_DECIMALS, isValidAddress: isSolanaAddress, nodeAt: solanaNodeAt }

export const solanaFamily = (world: ChainWorld): ChainFamily<ChainController> => ({
  keyOf: solanaKeyOf,
  walletOf: solanaWalletOf,
  controllerOf: memoize((chainId: number) => new TransferController(chainId, world, transfers)),
})
