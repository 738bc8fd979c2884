import { EChainType } from '@/config/domain'
import { transferFamily } from '@/wallet/chains/transferFamily'
import { nearNodeAt } from './nearNode'
import { NEAR_DECIMALS } from './NearUtils'
import { isNearAddress, nearKeyOf, nearWalletOf } from './nearWallet'

export const nearFamily = transferFamily({
  chainType: EChainType.NEAR,
  decimals: NEAR_DECIMALS,
  isValidAddress: isNearAddress,
  nodeAt: nearNodeAt,
  keyOf: nearKeyOf,
  walletOf: nearWalletOf,
  hasContacts: true,
})
