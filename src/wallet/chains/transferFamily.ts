import { memoize } from 'es-toolkit'
import type { ChainFamily } from '@/wallet/contract'
import type { ChainController, ChainWorld } from './ChainController'
import { TransferController, type TransferFamily } from './TransferController'

/** A family of chains whose wallet makes transfers alone. A controller is made when its chain is first asked for. */
export const transferFamily =
  (family: TransferFamily & Pick<ChainFamily, 'keyOf' | 'walletOf'>) =>
  (world: ChainWorld): ChainFamily<ChainController> => ({
    keyOf: family.keyOf,
    walletOf: family.walletOf,
    controllerOf: memoize((chainId: number) => new TransferController(chainId, world, family)),
  })
