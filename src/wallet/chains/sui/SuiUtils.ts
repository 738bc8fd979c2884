import { transferUtils } from '@/wallet/chains/transferUtils'
import { movedBy, SUI_DECIMALS, USUAL_FEE } from './calls'
import { isSuiAddress } from './suiWallet'

export const SuiUtils = transferUtils({
  explorerPath: 'tx/',
  coinDecimals: SUI_DECIMALS,
  isValidAddress: isSuiAddress,
  usualFee: USUAL_FEE,
  priceOf: () => USUAL_FEE.gasPrice, // What the back end proposes is in another unit.
  steps: { gasLimit: 100n, gasPrice: 1n },
  movedBy,
})
