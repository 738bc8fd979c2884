import { memoize } from 'es-toolkit'
import type { ChainWorld } from '@/wallet/chains/ChainController'
import type { ChainFamily } from '@/wallet/contract'
import { evmKeyOf, evmWalletOf } from '@/wallet/evmWallet'
import { EvmController } from './EvmController'

export const evmFamily = (world: ChainWorld): ChainFamily<EvmController> => ({
  keyOf: evmKeyOf,
  walletOf: evmWalletOf,
  controllerOf: memoize((chainId: number) => new EvmController(chainId, world)),
})
