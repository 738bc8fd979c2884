import { transferUtils } from '@/wallet/chains/transferUtils'
import { movedBy } from './calls'
import { SOL_DECIMALS, USUAL_FEE } from './lamports'
import { isSolanaAddress } from './solanaWallet'

/** The wallet sends SOL alone, and every transfer costs one fee, in lamports: there is no gas to limit. */
export const SolanaUtils = transferUtils({
  explorerPath: 'tx/',
  coinDecimals: SOL_DECIMALS,
  isValidAddress: isSolanaAddress,
  usualFee: { gasPrice: String(USUAL_FEE) },
  movedBy,
})
