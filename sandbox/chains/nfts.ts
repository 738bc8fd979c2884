import type { NftItem } from '@/data/user/records'
import {
  type Address,
  decodeAbiParameters,
  encodeFunctionData,
  erc721Abi,
  getAbiItem,
  type Hex,
  pad,
  toEventSelector,
} from 'viem'
import type { Caller } from '../backend/domain.ts'
import { isEvm } from '../world/users.ts'
import { evmChains, type EvmChainId } from './addresses.ts'

const TRANSFER = toEventSelector(getAbiItem({ abi: erc721Abi, name: 'Transfer' }))

/** The NFTs that the user's EVM address owns now. */
export async function nftsOf(addresses: string[], chainId: string, { ask, origin }: Caller): Promise<NftItem[]> {
  const owner = addresses.find(isEvm)
  const contract = evmChains[Number(chainId) as EvmChainId]?.nfts
  if (!owner || !contract) return []
  const filter = { address: contract, fromBlock: '0x0', topics: [TRANSFER, null, pad(owner as Address)] }
  const { result: arrivals = [] } = await ask(chainId, { method: 'eth_getLogs', params: [filter] })
  const ids = new Set((arrivals as { topics: Hex[] }[]).map(({ topics }) => BigInt(topics[3]!)))
  const found = await Promise.all(
    Array.from(ids, async (id) => {
      const data = encodeFunctionData({ abi: erc721Abi, functionName: 'ownerOf', args: [id] })
      const { result } = await ask(chainId, { method: 'eth_call', params: [{ to: contract, data }, 'latest'] })
      const [holder] = decodeAbiParameters([{ type: 'address' }], result as Hex)
      return holder.toLowerCase() === owner ? [id] : []
    }),
  )
  return found.flat().map((id) => ({
    symbol: 'PICTURE',
    token_id: String(id),
    name: `Picture #${String(id).slice(-4)}`,
    img_url: `${origin}/_pictures/nft-${id}`,
    contract_address: contract,
    contract_name: 'Sandbox Pictures',
  }))
}
