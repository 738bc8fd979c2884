import type { EChainType } from '@/config/chainTypes'
import type { LinkedAccount } from '@/data/auth/records'
import type { AddressProof } from '@/data/auth/requests'
import type { ChainControllerState } from '@/data/engine/chainRecords'
import type { RpcEntry } from '@/data/general/records'

/** How a message is signed: as typed data of version 1, 3 or 4, or as a personal message. */
export type EEthSignVersion = 'V1' | 'V3' | 'V4' | 'PersonalSign'

/** Signs the transactions of one address. Their type depends on the chain family, hence `any`. */
export type Signer = { getAddress: () => string; signTransaction: (transaction: any) => Promise<any> }

/** One private key of one chain family. */
export type Wallet = Signer & {
  readonly chainType: EChainType
  /** The text from which `walletOf` makes the same wallet again. */
  exportPrivateKey: () => string
  exportPublicKey: () => string
  sign: (message: { data: unknown; version?: EEthSignVersion }) => Promise<string>
}

/** The part of a chain controller that the accounts use. */
export type AccountController = {
  /**
   * Makes the controller sign for this account and refuse transactions from any other address. Without a signer it refuses all.
   */
  bindSigner: (signer?: Signer) => void
}

/** The part of a chain family that the accounts use. */
export type AccountFamily<Controller extends AccountController = AccountController> = {
  /** Derives the private key from the 64-byte seed of a secret phrase. */
  keyOf: (seed: Uint8Array) => string
  /** Makes the wallet of a private key. Throws if the text is not a key of this family. */
  walletOf: (key: string) => Wallet
  /** The only controller of a chain. The first call creates it from its saved state and connects it to a node. */
  controllerOf: (chainId: number) => Controller
}
export type AccountFamilies<Controller extends AccountController = AccountController> = {
  [Type in EChainType]?: AccountFamily<Controller>
}

/** What chain controllers see of the store. */
export type ChainStates = {
  /** The selected address. Controllers discard results for any other address. */
  selectedAddress: () => string
  saved: (chainId: number) => ChainControllerState | undefined
  publish: (chainId: number, state: ChainControllerState) => void
}

/** What the wallet asks of the back end. */
export type BackEnd = {
  /** The server's time in Unix seconds. Rejects when the server cannot be reached. */
  serverTime: () => Promise<number>
  /** The chain's entry in the RPC list, if it has one. */
  rpcOf: (chainId: number) => RpcEntry | undefined
  /** Tells the back end that an address on another chain belongs to the signed-in user. Resolves with whether it agreed. */
  linkChain: (proof: AddressProof) => Promise<boolean>
  /** The back end's accounts that are linked to any of the addresses. */
  linkedAccounts: (addresses: string[]) => Promise<LinkedAccount[] | undefined>
}
