import { chunk, mapValues, omit, zipObject } from 'es-toolkit'
import { parseAbi } from 'viem/utils'
import type { TokenRecord } from '@/data/engine/chainRecords'
import { renderFromTokenMinimalUnit } from '@/lib/amounts'
import type { EvmNode } from './EvmNode'
import { isEvmAddress } from './EvmTransaction'

const TOKENS_PER_CALL = 30
const abi = parseAbi(['function balances(address[] users, address[] tokens) view returns (uint256[])'])

/**
 * Where the contract stands that reads many balances at once. Only of other chains does the RPC list name the place: whoever writes
 * the list could show people coins that they do not have.
 */
const contracts: Record<number, string> = {
  1: '0xb1F8e55c7f64D203C1400B9D8555d050F94aDF39',
  5: '0x9788C4E93f9002a7ad8e72633b11E8d1ecd51f9b',
  56: '0x2352c63A83f9Fd126af8676146721Fa00924d7e4',
  137: '0x2352c63A83f9Fd126af8676146721Fa00924d7e4',
  43113: '0xD023D153a0DFa485130ECFdE2FAA7e612EF94818',
  42161: '0x151E24A486D7258dd7C33Fb67E4bB01919B7B32c',
  1284: '0xf614056a46e293DD701B9eCeBa5df56B354b75f9',
}

type Tokens = Record<string, TokenRecord>

/** The balances of one owner in the tokens' smallest units, by the keys of `tokens`. Of what is no contract there is none. */
export async function readTokenBalances(
  node: EvmNode,
  chainId: number,
  contract: string | undefined,
  owner: string,
  tokens: Tokens,
) {
  // The back end's list also has entries that stand for the coin itself.
  const keys = Object.keys(tokens).filter((key) => isEvmAddress(tokens[key]!.address))
  const balances: bigint[] = []
  for (const some of chunk(keys, TOKENS_PER_CALL)) {
    const addresses = some.map((key) => tokens[key]!.address.toLowerCase())
    const address = contracts[chainId] ?? contract
    if (!address) throw new Error(`Nothing reads the token balances of chain ${chainId}.`)
    balances.push(...(await node.read<bigint[]>({ address, abi, functionName: 'balances', args: [[owner], addresses] })))
  }
  return { ...mapValues(tokens, () => 0n), ...zipObject(keys, balances) }
}

export const withBalances = (tokens: Tokens, balances: Record<string, bigint>): Tokens =>
  mapValues(tokens, (token, key) => {
    const amount = balances[key]
    if (amount === undefined) return token
    return { ...token, balance: renderFromTokenMinimalUnit(amount, token.decimals), exactBalance: String(amount) }
  })

export const withoutBalances = (tokens: Tokens): Tokens => mapValues(tokens, (token) => omit(token, ['balance', 'exactBalance']))
