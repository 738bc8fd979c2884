import { mapKeys, mapValues, range } from 'es-toolkit'
import { ENetworkType } from '@/config/chainTypes'
import type { ChainControllerState, TransactionMeta } from '@/data/engine/chainRecords'
import type { RootState } from '@/data/state'
import { TransactionStatus, WalletDevice } from '@/data/transaction/codes'
import { UserPointTxnStatus, type PointTransaction, type ReferredUser } from '@/data/user/records'

const ACCOUNTS = 20
const CHAINS = [1, 10, 56, 100, 137, 250, 324, 8453, 42161, 43114]
const TOKENS = 50 // On each chain.
const TRANSACTIONS = 2000
const POINT_ENTRIES = 20 // One page, because each visit loads the list again from the start.
const FRIENDS = 50

const hexOf = (index: number, length: number) => `0x${index.toString(16).padStart(length, '0')}`
const transaction = (from: string, index: number): TransactionMeta => ({
  id: `00000000-0000-4000-8000-${String(index).padStart(12, '0')}`,
  chainId: 1,
  origin: 'app.uniswap.org',
  status: TransactionStatus.confirmed,
  time: 1.7e12 + index,
  transaction: {
    from,
    to: hexOf(index, 40),
    value: '0xde0b6b3a7640000',
    data: `0xa9059cbb${hexOf(index, 128).slice(2)}`,
    gas: '0xfde8',
    maxFeePerGas: '0x6fc23ac00',
    maxPriorityFeePerGas: '0x3b9aca00',
    nonce: hexOf(index, 1),
  },
  deviceConfirmedOn: WalletDevice.VANTOREL_APP,
  verifiedOnBlockchain: true,
  transactionHash: hexOf(index, 64),
})
const tokens = range(TOKENS).map((index) => {
  return {
    address: hexOf(index, 40),
    name: `Coin ${index}`,
    symbol: `C${index}`,
    decimals: 18,
    logo: `/_logos/${index}`,
    price: 1,
  }
})
const heldTokens = Object.fromEntries(tokens.map(({ price: _, ...token }) => [token.address, { ...token, balance: '2' }]))
const pointEntry = (age: number): PointTransaction => {
  const before_point = 10 * (POINT_ENTRIES - age)
  const update_time = 1.7e9 - age * 30_000
  const status = UserPointTxnStatus.DONE
  return { txn_id: POINT_ENTRIES - age, title: 'Read signals', before_point, after_point: before_point + 10, status, update_time }
}
const friend = (index: number): ReferredUser => {
  return { name: `Friend ${index}`, avatar_url: `/_pictures/friend-${index}`, point: 30, update_time: 1.7e9 - index }
}

/** Repeats each record of a table under new ids, once for each account. */
function copied<Table extends object>(table: Table): Table {
  const records = Object.entries(table).filter(([, record]) => record)
  return Object.assign(
    {},
    table,
    ...range(ACCOUNTS).map((copy) => mapKeys(Object.fromEntries(records), (_, id) => id + (copy || ''))),
  )
}

/** Fills the saved state of a new, signed-in user with the data of a year of daily use. The other saved slices do not grow. */
export function afterLongUse<State extends Pick<RootState, 'engine' | 'general' | 'wallet' | 'auth' | 'user'>>(
  state: State,
): State {
  const { backgroundState, addressWallets } = state.engine
  const { TavrinKeyringController: keyring, ChainController: chains } = backgroundState
  const fresh = { balance: '0', tokens: {}, provider: {}, addressBook: {}, nativeTokenUsdConversionRate: 0 }
  const chainOf = (chainId: number): ChainControllerState => {
    const held = { ...fresh, network: ENetworkType.MAIN_NET, transactions: [], ...chains?.[chainId] }
    return { ...held, tokens: { ...heldTokens, ...held.tokens } }
  }
  const first = {
    ...chainOf(1),
    transactions: range(TRANSACTIONS).map((index) => transaction(keyring!.selectedAddress!, index)),
  }
  const grown = { transactions: range(POINT_ENTRIES).map(pointEntry), referredUsers: range(FRIENDS).map(friend) }
  return {
    ...state,
    engine: {
      ...state.engine,
      addressWallets: copied(addressWallets),
      backgroundState: {
        ...backgroundState,
        TavrinKeyringController: { ...keyring, vault: copied(keyring!.vault as Record<string, string>) },
        ChainController: { ...chains, ...Object.fromEntries(CHAINS.map((id) => [id, chainOf(id)])), 1: first },
      },
    },
    general: { ...state.general, tokens: { ...Object.fromEntries(CHAINS.map((id) => [id, tokens])), ...state.general.tokens } },
    auth: copied(state.auth),
    user: mapValues(copied(state.user), (user) => typeof user === 'object' && user && { ...user, ...grown }),
    wallet: {
      ...state.wallet,
      accountData: mapValues(copied(state.wallet.accountData), (account) => ({ ...account, isBackUp: true })),
      persistedData: copied(state.wallet.persistedData),
    },
  }
}
