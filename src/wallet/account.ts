import { type EChainType, EKeyringType } from '@/config/domain'
import { hashSHA256 } from '@/lib/signedToken'
import type { ChainFamilies, Wallet } from './contract'
import { chainTypeOf } from './defaultChains'
import { seedOf } from './phrase'

type PhraseRecord = { type: typeof EKeyringType.MULTI_CHAIN | typeof EKeyringType.HD_KEY; data: { mnemonic: string } }
type KeyRecord = {
  type: typeof EKeyringType.SINGLE_CHAIN
  data: { privateKey: string; chainId: number; chainType: EChainType }
}
/** The secret of an account, as the vault keeps it. */
export type VaultRecord = PhraseRecord | KeyRecord

/** An account whose secret is open: a phrase with a key for every chain, or one key for one chain. */
export type Account = {
  readonly id: string
  readonly record: VaultRecord
  /** A single-chain account has the same one for every chain. */
  walletOn: (chainId: number) => Wallet
}

/** Names an account everywhere: the vault, the tokens and the back end know it by this id. */
export const accountIdOf = ({ type, data }: VaultRecord) =>
  `v2_${hashSHA256(type === EKeyringType.SINGLE_CHAIN ? `${data.chainId}_${data.privateKey}` : data.mnemonic)}`

export const keyringTypeOf = ({ record }: Account) =>
  record.type === EKeyringType.SINGLE_CHAIN ? EKeyringType.SINGLE_CHAIN : EKeyringType.MULTI_CHAIN

/** Opens accounts with the wallets of the given chain families. */
export function accountMaker(families: ChainFamilies) {
  function familyOf(chainType: EChainType) {
    const family = families[chainType]
    if (!family) throw new Error(`There is no wallet for chains of type ${chainType}`)
    return family
  }

  return async (record: VaultRecord): Promise<Account> => {
    const id = accountIdOf(record)
    if (record.type === EKeyringType.SINGLE_CHAIN) {
      const wallet = familyOf(record.data.chainType).walletOf(record.data.privateKey)
      return { id, record, walletOn: () => wallet }
    }
    const seed = await seedOf(record.data.mnemonic)
    const wallets = new Map<EChainType, Wallet>()
    const walletOn = (chainId: number) => {
      const chainType = chainTypeOf(chainId)
      const family = familyOf(chainType)
      const wallet = wallets.get(chainType) ?? family.walletOf(family.keyOf(seed))
      wallets.set(chainType, wallet)
      return wallet
    }
    return { id, record, walletOn }
  }
}
