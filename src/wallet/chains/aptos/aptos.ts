import { EChainType } from '@/config/domain'
import { transferFamily } from '@/wallet/chains/transferFamily'
import { aptosKeyOf, aptosWalletOf, isAptosAddress } from './aptosWallet'
import { APT_DECIMALS } from './calls'

export const aptosFamily = transferFamily({
  chainType: EChainType.APTOS,
  decimals: APT_DECIMALS,
  isValidAddress: isAptosAddress,
  nodeAt: async (url) => (await import('./aptosNode')).aptosNodeAt(url),
  keyOf: aptosKeyOf,
  walletOf: aptosWalletOf,
  hasTokens: true,
  hasContacts: true,
})
