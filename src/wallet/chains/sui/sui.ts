import { EChainType } from '@/config/domain'
import { transferFamily } from '@/wallet/chains/transferFamily'
import { SUI_DECIMALS } from './calls'
import { isSuiAddress, suiKeyOf, suiWalletOf } from './suiWallet'

export const suiFamily = transferFamily({
  chainType: EChainType.SUI,
  decimals: SUI_DECIMALS,
  isValidAddress: isSuiAddress,
  nodeAt: async (url) => (await import('./suiNode')).suiNodeAt(url),
  keyOf: suiKeyOf,
  walletOf: suiWalletOf,
})
