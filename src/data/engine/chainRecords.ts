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
  /** As the back end lists it. */
  type?: string
  /** `decimals` are those that the token's contract has said. Until it has, they are those of the back end's list. */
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
  /** Of the dapp's request that it answers. */
  requestId?: number
  /** The name of the contract's method, where only the chain's registry knows it. */
  method?: string
  nft_image?: string
  nft_name?: string
  nonce?: string
  rawTransaction?: string
  transactionHash?: string
  /** The hash under which the back end has heard of it. */
  reportedHash?: string
  /** The transaction that was sent to cancel this one. Until one of the two is in a block, either may win. */
  cancelHash?: string
  rawCancellation?: string
  /** The transaction that the chain took in place of this one: there is nothing left to send again. */
  replacedBy?: string
  error?: { message: string }
}

/** What the controller of one chain knows, as it was last published. */
export type ChainControllerState = {
  /** Whose balances these are. For any other address they count as still loading. */
  balanceAddress?: string
  /** The chain's own coin, as it is shown and in its smallest unit. */
  balance: string
  exactBalance?: string
  tokens: Record<string, TokenRecord>
  provider: ProviderState
  transactions: TransactionMeta[]
  addressBook: Record<string, AddressBookEntry>
  nativeTokenUsdConversionRate: number
  network: ENetworkType
}
