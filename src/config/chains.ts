import { EChainType, ENetworkType } from './chainTypes'

const { EVM, SOLANA, NEAR, SUI, APTOS } = EChainType
const { MAIN_NET, TEST_NET } = ENetworkType

/** The chains that the app knows without the back end. */
export const CHAIN_LIST_DEFAULT = [
  { chainId: 1, chainType: EVM, network: MAIN_NET, name: 'Ethereum', ticker: 'ETH' },
  { chainId: 5, chainType: EVM, network: TEST_NET, name: 'ETH Goerli', ticker: 'ETH' },
  { chainId: 97, chainType: EVM, network: TEST_NET, name: 'BNB Testnet', ticker: 'BNB' },
  { chainId: 56, chainType: EVM, network: MAIN_NET, name: 'BNB Smart Chain', ticker: 'BNB' },
  { chainId: 137, chainType: EVM, network: MAIN_NET, name: 'Polygon', ticker: 'POL' },
  { chainId: 1284, chainType: EVM, network: MAIN_NET, name: 'Moonbeam', ticker: 'GLMR' },
  { chainId: 80001, chainType: EVM, network: TEST_NET, name: 'Mumbai Testnet', ticker: 'MATIC' },
  { chainId: 43114, chainType: EVM, network: MAIN_NET, name: 'Avalanche C-Chain', ticker: 'AVAX' },
  { chainId: 10, chainType: EVM, network: MAIN_NET, name: 'OP Mainnet', ticker: 'ETH' },
  { chainId: 8453, chainType: EVM, network: MAIN_NET, name: 'Base', ticker: 'ETH' },
  { chainId: 42161, chainType: EVM, network: MAIN_NET, name: 'Arbitrum', ticker: 'ETH' },
  { chainId: 2080000001, chainType: NEAR, network: TEST_NET, name: 'NEAR Testnet', ticker: 'NEAR' },
  { chainId: 2080000000, chainType: NEAR, network: MAIN_NET, name: 'NEAR', ticker: 'NEAR' },
  { chainId: 2120000000, chainType: APTOS, network: MAIN_NET, name: 'Aptos', ticker: 'APT' },
  { chainId: 2120000001, chainType: APTOS, network: TEST_NET, name: 'Aptos Testnet', ticker: 'APT' },
  { chainId: 2090000001, chainType: SUI, network: TEST_NET, name: 'SUI Devnet', ticker: 'SUI' },
  { chainId: 2020000000, chainType: SOLANA, network: MAIN_NET, name: 'Solana', ticker: 'SOL' },
  { chainId: 2020000001, chainType: SOLANA, network: TEST_NET, name: 'Solana Testnet', ticker: 'SOL' },
] as const

/** Others on which people keep dear coins. */
const OTHERS = [
  [30, 'Rootstock', 'RBTC'],
  [61, 'Ethereum Classic', 'ETC'],
  [100, 'Gnosis', 'XDAI'],
  [130, 'Unichain', 'ETH'],
  [169, 'Manta Pacific', 'ETH'],
  [196, 'X Layer', 'OKB'],
  [204, 'opBNB', 'BNB'],
  [223, 'B2', 'BTC'],
  [288, 'Boba', 'ETH'],
  [321, 'KCC', 'KCS'],
  [324, 'zkSync Era', 'ETH'],
  [360, 'Shape', 'ETH'],
  [480, 'World Chain', 'ETH'],
  [690, 'Redstone', 'ETH'],
  [964, 'Subtensor EVM', 'TAO'],
  [999, 'HyperEVM', 'HYPE'],
  [1088, 'Metis', 'METIS'],
  [1101, 'Polygon zkEVM', 'ETH'],
  [1135, 'Lisk', 'ETH'],
  [1776, 'Injective', 'INJ'],
  [1868, 'Soneium', 'ETH'],
  [1890, 'LightLink', 'ETH'],
  [2741, 'Abstract', 'ETH'],
  [2818, 'Morph', 'ETH'],
  [3637, 'Botanix', 'BTC'],
  [4200, 'Merlin', 'BTC'],
  [4326, 'MegaETH', 'ETH'],
  [5000, 'Mantle', 'MNT'],
  [34443, 'Mode', 'ETH'],
  [42170, 'Arbitrum Nova', 'ETH'],
  [47763, 'Neo X', 'GAS'],
  [48900, 'Zircuit', 'ETH'],
  [57073, 'Ink', 'ETH'],
  [59144, 'Linea', 'ETH'],
  [60808, 'BOB', 'ETH'],
  [81457, 'Blast', 'ETH'],
  [167000, 'Taiko', 'ETH'],
  [200901, 'Bitlayer', 'BTC'],
  [534352, 'Scroll', 'ETH'],
  [747474, 'Katana', 'ETH'],
  [1440000, 'XRPL EVM', 'XRP'],
  [7777777, 'Zora', 'ETH'],
  [1313161554, 'Aurora', 'ETH'],
] as const

/** Whose coins are worth nothing. */
const TESTS = [
  [17000, 'Holesky', 'ETH'],
  [43113, 'Avalanche Fuji', 'AVAX'],
  [80002, 'Polygon Amoy', 'POL'],
  [84532, 'Base Sepolia', 'ETH'],
  [421614, 'Arbitrum Sepolia', 'ETH'],
  [560048, 'Hoodi', 'ETH'],
  [11155111, 'Sepolia', 'ETH'],
  [11155420, 'OP Sepolia', 'ETH'],
] as const

const factsIn = (chains: typeof TESTS | typeof OTHERS, network: ENetworkType) =>
  chains.map(([id, name, ticker]): [number, Facts] => [id, { name, ticker, network }])
const facts = new Map([
  ...factsIn(TESTS, TEST_NET),
  ...factsIn(OTHERS, MAIN_NET),
  ...CHAIN_LIST_DEFAULT.map(({ chainId, name, ticker, network }): [number, Facts] => [chainId, { name, ticker, network }]),
])
type Facts = { name: string; ticker: string; network: ENetworkType }

const plain = (name: string) => name.toLowerCase().replace(/[^a-z\d]|mainnet|network/g, '')
const taken = new Set(Array.from(facts.values(), ({ name }) => plain(name)))

/**
 * What the app itself knows of a chain. It holds, whoever says otherwise: nobody then pays dear coins under the name of cheap ones. Any
 * other chain that calls itself like one of these bears its number, too.
 */
export const factsOf = (chainId: number, name = ''): Partial<Facts> | undefined =>
  facts.get(chainId) ?? (taken.has(plain(name)) ? { name: `${name} (${chainId})` } : undefined)
