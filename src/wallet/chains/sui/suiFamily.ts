import { EChainType } from '@/config/chainTypes'
import { transferFamily } from '@/wallet/chains/transferFamily'
import { movedBy, SUI_DECIMALS, USUAL_FEE } from './calls'
import { isSuiAddress, suiKeyOf, suiWalletOf } from './suiWallet'

export const suiFamily = transferFamily({
  chainType: EChainType.SUI,
  keyOf: suiKeyOf,
  walletOf: suiWalletOf,
  isValidAddress: isSuiAddress,
  nodeAt: async (url) => (await import('./suiNode')).suiNodeAt(url),
  explorerPath: 'tx/',
  coinDecimals: SUI_DECIMALS,
  usualFee: USUAL_FEE,
  priceOf: () => USUAL_FEE.gasPrice, // Ignores the back end's price, which is in another unit.
  steps: { gasLimit: 100n, gasPrice: 1n },
  movedBy,
})
