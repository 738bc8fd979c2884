import { EChainType } from '@/config/chainTypes'
import { transferFamily } from '@/wallet/chains/transferFamily'
import { aptosKeyOf, aptosWalletOf, isAptosAddress } from './aptosWallet'
import { APT_DECIMALS, movedBy, USUAL_FEE } from './calls'

export const aptosFamily = transferFamily({
  chainType: EChainType.APTOS,
  keyOf: aptosKeyOf,
  walletOf: aptosWalletOf,
  isValidAddress: isAptosAddress,
  nodeAt: async (url) => (await import('./aptosNode')).aptosNodeAt(url),
  explorerPath: 'txn/',
  coinDecimals: APT_DECIMALS,
  usualFee: USUAL_FEE,
  steps: { gasLimit: 1000n, gasPrice: 10n },
  hasTokens: true,
  hasContacts: true,
  movedBy,
})
