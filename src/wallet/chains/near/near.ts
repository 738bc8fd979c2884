import { EChainType } from '@/config/domain'
import { transferFamily } from '@/wallet/chains/transferFamily'
import { NEAR_DECIMALS } from './NearUtils'
import { isNearAddress, nearKeyOf, nearWalletOf } from './nearWallet'

export const nearFamily = transferFamily({
  chainType: EChainType.NEAR,
  decimals: NEAR_DECIMALS,
  isValidAddress: isNearAddress,
  nodeAt: async (url) => (await import('./nearNode')).nearNodeAt(url),
  keyOf: nearKeyOf,
  walletOf: nearWalletOf,
  hasContacts: true,
})
