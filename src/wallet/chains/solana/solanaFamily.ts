import { EChainType } from '@/config/chainTypes'
import { transferFamily } from '@/wallet/chains/transferFamily'
import { movedBy, transfersIn } from './calls'
import { SOL_DECIMALS, USUAL_FEE } from './lamports'
import { solanaNodeAt } from './solanaNode'
import { isSolanaAddress, solanaKeyOf, solanaWalletOf } from './solanaWallet'

/** The wallet only sends SOL here, for a flat fee in lamports. There is no gas limit. */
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
  // Wrapped in functions, so that the module behind them is not loaded when the app starts.
  checkCall: (call, from) => void transfersIn(call, from),
  movedBy: (call, ownAddress) => movedBy(call, ownAddress),
})
