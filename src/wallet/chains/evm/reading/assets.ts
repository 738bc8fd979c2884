import { once } from 'es-toolkit'
import { parseAbi } from 'viem/utils'
import { isGreat } from '@/config/tokens'
import { TransactionTypes } from '@/data/transaction/codes'
import type { Asset } from '@/data/transaction/slice'
import { atAddress, toLowerCaseEquals } from '@/lib/address'
import { divideUp, fromSmallestUnit, toSmallestUnit, toWhole } from '@/lib/exact'
import type { TokenFacts } from '@/wallet/chains/ChainController'
import type { Allowed, Reading } from '@/wallet/chains/ChainFamily'
import { answerOf } from '@/wallet/chains/evm/askMany'
import { readTokenBalances } from '@/wallet/chains/evm/balances'
import { CALL_PRICE } from '@/wallet/chains/evm/callData'
import type { EvmController } from '@/wallet/chains/evm/EvmController'
import { COIN_DECIMALS } from '@/wallet/chains/evm/EvmTransaction'
import { COIN } from './genuine'

/** Of collections whose NFTs are single, and of those that have several of one kind. */
const NFT_INTERFACES = ['0x80ac58cd', '0xd9b67a26']
/** Parsed when it is first used: the start of the app does without all that it takes. */
const collectionAbi = once(() =>
  parseAbi(['function supportsInterface(bytes4 id) view returns (bool)', 'function ownerOf(uint256 id) view returns (address)']),
)

/**
 * What stands at a contract. A token that does not answer is counted as it is listed. Of any other contract that says of itself neither what
 * it is nor how it is counted nobody can tell. Fails when the node does not answer: it could be an NFT.
 */
export async function findAsset(controller: EvmController, address: string): Promise<Asset> {
  const listed = atAddress(Object.values(controller.state.tokens), address)
  const { decimals, symbol } = await controller.readToken(address).catch((error: unknown): TokenFacts => {
    if (listed) return {}
    throw error
  })
  if (listed) return { ...listed, decimals: (listed.isAgreed ? undefined : decimals) ?? listed.decimals }
  if (decimals !== undefined) return { address, decimals, symbol: symbol ?? 'ERC20' }
  const supports = (id: string) =>
    answerOf(controller.node.read<boolean>({ address, abi: collectionAbi(), functionName: 'supportsInterface', args: [id] }))
  if ((await Promise.all(NFT_INTERFACES.map(supports))).includes(true))
    return { address, symbol, standard: TransactionTypes.ERC721 }
  return { address, symbol: symbol ?? 'ERC20' }
}

/** So much of a token, or of the chain's coin, by which a contract pays. Only the list gives a token its name. */
export async function findPaid(controller: EvmController, units: bigint, { listed }: Reading, address = COIN): Promise<Allowed> {
  if (toLowerCaseEquals(address, COIN))
    return {
      asset: { isNativeToken: true, symbol: controller.state.provider.ticker },
      amount: fromSmallestUnit(units, COIN_DECIMALS),
    }
  const asset = await findAsset(controller, address)
  const known = atAddress(listed, address)
  const isAll = units === 2n ** 256n - 1n // So savings are paid out to the last unit.
  // Of the list and the node whoever makes less of it is believed.
  const decimals = Math.max(asset.decimals ?? 0, known?.decimals ?? 0)
  return { asset: { ...asset, symbol: known?.symbol }, amount: isAll ? 'all' : fromSmallestUnit(units, decimals) }
}

const OWNER_OF = '6352211e'
/** Whether a contract has NFTs, which it can have beside a token. */
export const hasNumbers = async ({ node }: EvmController, address: string) =>
  (await node.ask('eth_getCode', address, 'latest')).includes(OWNER_OF)

/** What somebody gives by this number at a contract: so much of a token, or an NFT. Some contracts have both, and decimals for all. */
export async function findGiven(
  controller: EvmController,
  address: string,
  units: unknown,
  owner: string,
  { nfts }: Reading,
): Promise<Asset> {
  const asset = await findAsset(controller, address)
  if (asset.standard || typeof units !== 'bigint' || isGreat(controller.chainId, address)) return asset
  // The back end knows whose NFTs he has: a node alone could count one of them as a little of some token.
  const isNft = atAddress(nfts, address) || (await holdsNft(controller, { address, tokenId: String(units) }, owner))
  return isNft ? { ...asset, standard: TransactionTypes.ERC721 } : asset
}

/** Of some tokens each whole one is an NFT as well, which goes with the smallest part of it. So what is given is counted up. */
export async function countGiven(controller: EvmController, { address = '', decimals, standard }: Asset, units: bigint) {
  if (standard || !decimals || isGreat(controller.chainId, address)) return units
  if (!(await hasNumbers(controller, address))) return units
  const whole = toSmallestUnit('1', decimals)
  return divideUp(units, whole) * whole
}

/** On Moonbeam the chain's own contracts act in the name of whoever calls them, with all his coins and tokens. */
export const actsAsCaller = (chainId: number, address: string) => chainId === 1284 && /^0x0{37}8/.test(address)

/** Each token is asked about by itself: a contract that uses up the gas of the question would hide all others. */
export async function findBalance({ node, state }: EvmController, address: string, owner: string) {
  const asked = { [address]: { address, symbol: '', decimals: 0 } }
  const balances = await readTokenBalances(node, owner, asked).catch(() => undefined)
  return balances?.[address] ?? toWhole(atAddress(Object.values(state.tokens), address)?.exactBalance ?? 0)
}

/** The coins, tokens and NFTs at these addresses of which somebody has any. */
export async function findHoldings(
  controller: EvmController,
  addresses: string[],
  owner: string,
  { budget, nfts }: Reading,
): Promise<Asset[]> {
  budget.spend(CALL_PRICE * addresses.length)
  const { chainId, state } = controller
  const held = addresses.map(async (address) => {
    if (await findBalance(controller, address, owner)) return findAsset(controller, address)
    return atAddress(nfts, address)
  })
  const coins = addresses.some((address) => actsAsCaller(chainId, address)) && {
    isNativeToken: true,
    symbol: state.provider.ticker,
  }
  return [...(coins ? [coins] : []), ...(await Promise.all(held)).filter((asset) => asset !== undefined)]
}

/** Whether a token stands for the chain's coins, which contracts give for it and take in its place. */
export const isOwnToken = (ticker = '', symbol?: string) => symbol === `W${ticker}`

/** Fails when the node does not answer. */
export async function holdsNft(
  { node }: EvmController,
  { address = '', tokenId = 0 }: Pick<Asset, 'address' | 'tokenId'>,
  owner: string,
) {
  const question = { address, abi: collectionAbi(), functionName: 'ownerOf', args: [toWhole(tokenId)] }
  return toLowerCaseEquals(await answerOf(node.read<string>(question)), owner) // One that has been burnt, or has never been, has none.
}
