import type { ENetworkType } from '@/config/chainTypes'

/** The connection to the node of a chain. */
type ProviderState = {
  type?: string
  ticker?: string
  rpcTarget?: string
  chainId?: number
  nickname?: string
}

/** A token with its last balance: `balance` as it is shown, `exactBalance` in the token's smallest unit. */
export type TokenRecord = {
  address: string
  symbol: string
  decimals: number
  name?: string
  image?: string
  logo?: string
  balance?: string
  exactBalance?: string
  /** From the back end's list of tokens, such as "NATIVE" for the chain's coin. */
  type?: string
  /** Whether `decimals` come from the token's contract. Until it has been read, they come from the back end's list. */
  hasContractDecimals?: boolean
}

export type AddressBookEntry = { address: string; name: string; chainId: number | string; memo: string; isEns: boolean }

/** One transaction of the user. What `transaction` holds depends on the chain's family; all amounts in it are text. */
export type TransactionMeta = {
  id: string
  chainId: number
  origin: string
  status: string
  /** Milliseconds. */
  time: number
  transaction: Record<string, any>
  deviceConfirmedOn: string
  verifiedOnBlockchain: boolean
  /** The id of the dapp's request that this transaction answers. */
  requestId?: number
  /** The name of the called method, as the chain's method registry has it. Missing if the app knows the method itself. */
  method?: string
  nft_image?: string
  nft_name?: string
  nonce?: string
  rawTransaction?: string
  transactionHash?: string
  /** The hash that the back end knows. If `transactionHash` is a different one, the transaction must be reported again. */
  reportedHash?: string
  /** The hash of the transaction that was sent to cancel this one. Until one of the two is in a block, either may win. */
  cancelHash?: string
  rawCancellation?: string
  /** The hash of the transaction that the chain took instead of this one, which must therefore not be sent again. */
  replacedBy?: string
  error?: { message: string }
}

/** The store's copy of the state of one chain's `ChainController`. */
export type ChainControllerState = {
  /** The address that the balances belong to. For any other address they count as still loading. */
  balanceAddress?: string
  /** The balance of the chain's coin, as it is shown and in its smallest unit. */
  balance: string
  exactBalance?: string
  tokens: Record<string, TokenRecord>
  provider: ProviderState
  transactions: TransactionMeta[]
  addressBook: Record<string, AddressBookEntry>
  nativeTokenUsdConversionRate: number
  network: ENetworkType
}
