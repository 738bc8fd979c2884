import { transferUtils } from '@/wallet/chains/transferUtils'
import { isAptosAddress } from './aptosWallet'
import { APT_DECIMALS, movedBy, USUAL_FEE } from './calls'

export const AptosUtils = transferUtils({
  explorerPath: 'txn/',
  coinDecimals: APT_DECIMALS,
  isValidAddress: isAptosAddress,
  usualFee: USUAL_FEE,
  steps: { gasLimit: 1000n, gasPrice: 10n },
  hasTokens: true,
  hasContacts: true,
  movedBy,
})
