import { EChainType } from '@/config/domain'
import { transferFamily } from '@/wallet/chains/transferFamily'
import { SUI_DECIMALS } from './calls'
import { suiNodeAt } from './suiNode'
import { isSuiAddress, suiKeyOf, suiWalletOf } from './suiWallet'

export const suiFamily = transferFamily({
  chainType: EChainType.SUI,
  decimals: SUI_DECIMALS,
  isValidAddress: isSuiAddress,
  nodeAt: suiNodeAt,
  keyOf: suiKeyOf,
  walletOf: suiWalletOf,
})
