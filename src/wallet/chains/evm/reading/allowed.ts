import { chunk, once } from 'es-toolkit'
import type { Hex } from 'viem'
import { encodeFunctionData, parseAbi } from 'viem/utils'
import type { TokenRecord } from '@/data/engine/chainRecords'
import { toLowerCaseEquals } from '@/lib/address'
import { renderFromTokenMinimalUnit } from '@/lib/amounts'
import { toWhole } from '@/lib/exact'
import type { Allowed, Reading } from '@/wallet/chains/ChainFamily'
import { CALL_PRICE } from '@/wallet/chains/evm/callData'
import type { EvmController } from '@/wallet/chains/evm/EvmController'
import { isEvmAddress } from '@/wallet/chains/evm/EvmTransaction'
import { findAsset } from './assets'

/** Both stand at the same place on all chains. The first makes many calls at once. */
const BATCH = '0xcA11bde05977b3631167028862bE2a173976CA11'
/** People let this one spend a token for good, and it lets others do so for a time. */
const DEPUTY = '0x000000000022D473030F116dDEE9F6B43aC78BA3'
const TOKENS_PER_CALL = 60

const abi = once(() =>
  parseAbi([
    'struct Call { address target; bool mayFail; bytes data; }',
    'struct Result { bool isDone; bytes data; }',
    'function aggregate3(Call[] calls) view returns (Result[])',
    'function balanceOf(address owner) view returns (uint256)',
    'function allowance(address owner, address spender) view returns (uint256)',
    'function allowance(address owner, address token, address spender) view returns (uint160 units, uint48 until, uint48 nonce)',
  ]),
)

type Result = { isDone: boolean; data: Hex }
const wordAt = (place: number, { isDone, data }: Result) =>
  isDone && data.length >= 66 + 64 * place ? toWhole(`0x${data.slice(2 + 64 * place, 66 + 64 * place)}`) : 0n
const least = (...units: bigint[]) => units.reduce((one, other) => (one < other ? one : other))

async function askForMany({ node }: EvmController, tokens: TokenRecord[], owner: string, spender: string) {
  const ask = (target: string, functionName: 'balanceOf' | 'allowance', ...args: string[]) => ({
    target,
    mayFail: true,
    data: encodeFunctionData({ abi: abi(), functionName, args } as never),
  })
  const calls = tokens.flatMap(({ address }) => [
    ask(address, 'balanceOf', owner),
    ask(address, 'allowance', owner, spender),
    ask(address, 'allowance', owner, DEPUTY),
    ask(DEPUTY, 'allowance', owner, address, spender),
  ])
  const results = await node.read<Result[]>({ address: BATCH, abi: abi(), functionName: 'aggregate3', args: [calls] })
  return chunk(results, 4).map(([held, direct, general, deputed], place) => {
    const isOver = wordAt(1, deputed!) * 1000n < toWhole(Date.now())
    const byDeputy = isOver ? 0n : least(wordAt(0, general!), wordAt(0, deputed!))
    const leave = wordAt(0, direct!)
    return { token: tokens[place]!, units: least(wordAt(0, held!), leave > byDeputy ? leave : byDeputy) }
  })
}

/** So much of the user's tokens a contract can take, whatever it is asked to do: he has let it spend them before. */
export async function findAllowed(
  controller: EvmController,
  spender: string,
  owner: string,
  { budget }: Reading,
): Promise<Allowed[]> {
  const { tokens, balanceAddress } = controller.state
  const isRead = toLowerCaseEquals(balanceAddress, owner)
  const held = Object.values(tokens).filter(
    ({ address, exactBalance }) => isEvmAddress(address) && !(isRead && exactBalance === '0'),
  )
  budget.spend(CALL_PRICE)
  const asked = chunk(held, TOKENS_PER_CALL).map((some) => askForMany(controller, some, owner, spender).catch(() => []))
  const allowed = (await Promise.all(asked)).flat().filter(({ units }) => units > 0n)
  return Promise.all(
    allowed.map(async ({ token, units }) => {
      const asset = await findAsset(controller, token.address)
      return { asset, amount: renderFromTokenMinimalUnit(units, asset.decimals ?? 0) }
    }),
  )
}
