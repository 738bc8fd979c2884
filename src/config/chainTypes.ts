/** The family of a chain. */
export const EChainType = { EVM: 1, SOLANA: 2, NEAR: 8, SUI: 9, APTOS: 12 } as const
export type EChainType = (typeof EChainType)[keyof typeof EChainType]

/** Whether a chain is a main network or a test network. The app lists MIXED chains among the main networks. */
export const ENetworkType = { MIXED: 0, TEST_NET: 1, MAIN_NET: 2 } as const
export type ENetworkType = (typeof ENetworkType)[keyof typeof ENetworkType]
