import { EChainType } from '@/config/domain'
import { transferFamily } from '@/wallet/chains/transferFamily'
import { transfersIn } from './calls'
import { SOL_DECIMALS } from './lamports'
import { solanaNodeAt } from './solanaNode'
import { isSolanaAddress, solanaKeyOf, solanaWalletOf } from './solanaWallet'

export const solanaFamily = transferFamily({
  chainType: EChainType.SOLANA,
  decimals: SOL_DECIMALS,
  isValidAddress: isSolanaAddress,
  checkCall: transfersIn,
  nodeAt: solanaNodeAt,
  losesTransfers: true,
  keyOf: solanaKeyOf,
  walletOf: solanaWalletOf,
})
