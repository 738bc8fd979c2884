import type { EChainType } from '@/config/domain'

/** How a message is signed: typed data in three forms, or a personal message. */
export type EEthSignVersion = 'V1' | 'V3' | 'V4' | 'PersonalSign'

/** One private key of one chain family. */
export type Wallet = {
  readonly chainType: EChainType
  getAddress: () => string
  /** The text from which the same wallet can be made again. */
  exportPrivateKey: () => string
  exportPublicKey: () => string
  sign: (message: { data: unknown; version?: EEthSignVersion }) => Promise<string>
}

/** The node of a chain, as the back end names it. */
export type RpcEntry = {
  chain_id: number
  chain_type: EChainType
  rpc_url: string
  ticker: string
  name: string
  logo_url?: string
  block_explorer_url?: string
  balance_contract_address?: string
  network?: number
}

/** What the engine needs of the world around it. It is handed over at start-up; tests hand over plain functions. */
export type EngineServices = {
  /** The server's time in Unix seconds. Fails when the server cannot be reached. */
  serverTime: () => Promise<number>
  /** The entry of the RPC list for a chain; nothing while the list has none. */
  rpcOf: (chainId: number) => RpcEntry | undefined
  /** Tells the back end that an address on another chain belongs to the same user. Says whether it agreed. */
  linkChain: (link: { accountId: string; chainId: number; chainType: EChainType; address: string }) => Promise<boolean>
  /** The back end's accounts that are linked to any of the addresses. */
  linkedAccounts: (addresses: string[]) => Promise<unknown[] | undefined>
}
