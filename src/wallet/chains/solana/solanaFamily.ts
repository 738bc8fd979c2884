import { EChainType } from '@/config/chainTypes'
import { transferFamily } from '@/wallet/chains/transferFamily'
import { movedBy, transfersIn } from './calls'
import { SOL_DECIMALS, USUAL_FEE } from './lamports'
import { solanaNodeAt } from './solanaNode'
import { isSolanaAddress, solanaKeyOf, solanaWalletOf } from './solanaWallet'

/** The wallet sends SOL alone, and every transfer costs one fee, in lamports: there is no gas to limit. */
export const solanaFamily = transferFamily({
  chainType: EChainType.SOLANA,
  keyOf: solanaKeyOf,
  walletOf: solanaWalletOf,
  isValidAddress: isSolanaAddress,
  nodeAt: solanaNodeAt,
  losesTransfers: true,
  explorerPath: 'tx/',
  coinDecimals: SOL_DECIMALS,
  usualFee: { gasPrice: String(USUAL_FEE) },
  // Functions of their own: the start of the app does without the code behind them.
  checkCall: (call, from) => void transfersIn(call, from),
  movedBy: (call, own) => movedBy(call, own),
})
