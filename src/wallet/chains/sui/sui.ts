import { EChainType } from '@/config/domain'
import { transferFamily } from '@/wallet/chains/transferFamily'
import { suiNodeAt } from './suiNode'
import { SUI_DECIMALS } from './SuiUtils'
import { isSuiAddress, suiKeyOf, suiWalletOf } from './suiWallet'

export const suiFamily = transferFamily({
  chainType: EChainType.SUI,
  decimals: SUI_DECIMALS,
  isValidAddress: isSuiAddress,
  nodeAt: suiNodeAt,
  keyOf: suiKeyOf,
  walletOf: suiWalletOf,
})
