import type { EChainType } from '@/config/chainTypes'
import type { LinkedAccount } from '@/data/auth/records'
import type { AddressProof } from '@/data/auth/requests'
import type { ChainControllerState } from '@/data/engine/chainRecords'
import type { RpcEntry } from '@/data/general/records'

/** How a message is signed: typed data in three forms, or a personal message. */
export type EEthSignVersion = 'V1' | 'V3' | 'V4' | 'PersonalSign'

/** Signs the transactions of one address. What it takes and gives is a matter between wallet and controller of a family. */
export type Signer = { getAddress: () => string; signTransaction: (transaction: any) => Promise<any> }

/** One private key of one chain family. */
export type Wallet = Signer & {
  readonly chainType: EChainType
  /** The text from which the same wallet can be made again. */
  exportPrivateKey: () => string
  exportPublicKey: () => string
  sign: (message: { data: unknown; version?: EEthSignVersion }) => Promise<string>
}

/** What the accounts ask of the controller of a chain. */
export type AccountController = {
  /** From now on the controller acts for this account: transactions from any other address are refused. Without one, all are. */
  bindSigner: (signer?: Signer) => void
}

/** What the accounts ask of a chain family. */
export type AccountFamily<Controller extends AccountController = AccountController> = {
  /** The text of the key that a secret phrase gives, out of the phrase's 64-byte seed. */
  keyOf: (seed: Uint8Array) => string
  /** Fails on a text that is no key of this family. */
  walletOf: (key: string) => Wallet
  /** The one controller of a chain. It is made, filled with its saved state and led to its node when it is first asked for. */
  controllerOf: (chainId: number) => Controller
}
export type AccountFamilies<Controller extends AccountController = AccountController> = {
  [Type in EChainType]?: AccountFamily<Controller>
}

/** What chain controllers see of the store. */
export type ChainStates = {
  /** The address that the user looks at now; results for any other one are thrown away. */
  selectedAddress: () => string
  saved: (chainId: number) => ChainControllerState | undefined
  publish: (chainId: number, state: ChainControllerState) => void
}

/** What the wallet asks of the back end. */
export type BackEnd = {
  /** The server's time in Unix seconds. Fails when the server cannot be reached. */
  serverTime: () => Promise<number>
  /** The entry of the RPC list for a chain; nothing while the list has none. */
  rpcOf: (chainId: number) => RpcEntry | undefined
  /** Tells the back end that an address on another chain belongs to the signed-in user. Says whether it agreed. */
  linkChain: (proof: AddressProof) => Promise<boolean>
  /** The back end's accounts that are linked to any of the addresses. */
  linkedAccounts: (addresses: string[]) => Promise<LinkedAccount[] | undefined>
}
