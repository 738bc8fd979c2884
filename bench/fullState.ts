import { range } from 'es-toolkit'
import { ENetworkType } from '@/config/domain'
import type { ChainControllerState, TransactionMeta } from '@/data/engine/chainRecords'
import type { RootState } from '@/data/state'
import { TransactionStatus, WalletDevice } from '@/data/transaction/codes'

const TRANSACTIONS = 500
const ACCOUNTS = 5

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

/** Each account of a table, several times over. */
const copied = <Record>(table: { [accountId: string]: Record } = {}) =>
  Object.fromEntries(range(ACCOUNTS).flatMap((copy) => Object.entries(table).map(([id, held]) => [id + (copy || ''), held])))

/** What a newcomer with one account has after long use: five accounts and 500 transactions. */
export function afterLongUse<State extends Pick<RootState, 'engine' | 'wallet'>>(state: State): State {
  const { backgroundState, addressWallets } = state.engine
  const { TavrinKeyringController: keyring, ChainController: chains } = backgroundState
  const fresh = { balance: '0', tokens: {}, provider: {}, addressBook: {}, nativeTokenUsdConversionRate: 0 }
  const chain: ChainControllerState = {
    ...fresh,
    network: ENetworkType.MAIN_NET,
    ...chains?.[1],
    transactions: range(TRANSACTIONS).map((index) => transaction(keyring!.selectedAddress!, index)),
  }
  return {
    ...state,
    engine: {
      ...state.engine,
      addressWallets: copied(addressWallets),
      backgroundState: {
        ...backgroundState,
        TavrinKeyringController: { ...keyring, vault: copied(keyring!.vault as Record<string, string>) },
        ChainController: { ...chains, 1: chain },
      },
    },
    wallet: {
      ...state.wallet,
      accountData: copied(state.wallet.accountData),
      persistedData: copied(state.wallet.persistedData),
    },
  }
}
