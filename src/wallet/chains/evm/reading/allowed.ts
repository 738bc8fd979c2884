import { chunk, groupBy, once, partition } from 'es-toolkit'
import { encodeFunctionData, parseAbi } from 'viem/utils'
import type { TokenRecord } from '@/data/engine/chainRecords'
import type { Asset } from '@/data/transaction/slice'
import { atAddress } from '@/lib/address'
import { renderFromTokenMinimalUnit } from '@/lib/amounts'
import { toWhole } from '@/lib/exact'
import type { Allowed, Reading } from '@/wallet/chains/ChainFamily'
import { type Answer, answerOf, askTogether } from '@/wallet/chains/evm/askMany'
import { CALL_PRICE } from '@/wallet/chains/evm/callData'
import type { EvmController } from '@/wallet/chains/evm/EvmController'
import { isEvmAddress } from '@/wallet/chains/evm/EvmTransaction'
import { findAsset } from './assets'
import { DEPUTY } from './genuine'

const TOKENS_PER_CALL = 60
const NAMED_TOKENS = 10

const abi = once(() =>
  parseAbi([
    'function balanceOf(address owner) view returns (uint256)',
    'function allowance(address owner, address spender) view returns (uint256)',
    'function allowance(address owner, address token, address spender) view returns (uint160 units, uint48 until, uint48 nonce)',
    'function isApprovedForAll(address owner, address spender) view returns (bool)',
  ]),
)

const wordAt = (place: number, { isDone, data }: Answer) =>
  isDone && data.length >= 66 + 64 * place ? toWhole(`0x${data.slice(2 + 64 * place, 66 + 64 * place)}`) : 0n
const least = (...units: bigint[]) => units.reduce((one, other) => (one < other ? one : other))

const ask = (target: string, functionName: 'balanceOf' | 'allowance' | 'isApprovedForAll', ...args: string[]) => ({
  target,
  data: encodeFunctionData({ abi: abi(), functionName, args } as never),
})
async function askAll({ node }: EvmController, questions: ReturnType<typeof ask>[]) {
  return (questions.length && (await answerOf(askTogether(node, questions)))) || []
}

async function askForTokens(controller: EvmController, tokens: Pick<TokenRecord, 'address'>[], owner: string, spender: string) {
  const questions = tokens.flatMap(({ address }) => [
    ask(address, 'balanceOf', owner),
    ask(address, 'allowance', owner, spender),
    ask(address, 'allowance', owner, DEPUTY),
    ask(DEPUTY, 'allowance', owner, address, spender),
  ])
  return chunk(await askAll(controller, questions), 4).map(([held, direct, general, deputed], place) => {
    const isOver = wordAt(1, deputed!) * 1000n < toWhole(Date.now())
    const byDeputy = isOver ? 0n : least(wordAt(0, general!), wordAt(0, deputed!))
    const leave = wordAt(0, direct!)
    return { token: tokens[place]!, units: least(wordAt(0, held!), leave > byDeputy ? leave : byDeputy) }
  })
}

/** Of several of one kind only the app's own list tells how many there are. */
async function askForNfts(controller: EvmController, nfts: Asset[], owner: string, spender: string): Promise<Allowed[]> {
  const collections = Object.values(groupBy(nfts, ({ address = '' }) => address.toLowerCase()))
  const questions = collections.flatMap(([{ address = '' } = {}]) => [
    ask(address, 'balanceOf', owner),
    ask(address, 'isApprovedForAll', owner, spender),
  ])
  return chunk(await askAll(controller, questions), 2).flatMap(([held, leave], place) => {
    const [asset, ...more] = collections[place]!
    const count = wordAt(0, held!) || toWhole(1 + more.length)
    return asset && wordAt(0, leave!) ? [{ asset, amount: String(count) }] : []
  })
}

/**
 * So much of the user's tokens and NFTs a contract can take, whatever it is asked to do: he has let it spend them before. He may have
 * tokens of which the app does not know. The first that are `named` count, too. Fails when the node does not answer.
 */
export async function findAllowed(
  controller: EvmController,
  spender: string,
  owner: string,
  named: string[],
  { budget, listed, nfts }: Reading,
): Promise<Allowed[]> {
  const { tokens } = controller.state
  const held = Object.values(tokens).filter(({ address }) => isEvmAddress(address)) // Also those of which he had none a moment ago.
  // A stranger's token could use up all that the question may cost. It is asked by itself.
  const [known, strange] = partition(held, ({ address }) => !!atAddress(listed, address))
  const others = named.filter((address) => !atAddress(Object.values(tokens), address)).slice(0, NAMED_TOKENS)
  const questions = [...chunk(known, TOKENS_PER_CALL), ...chunk([...strange, ...others.map((address) => ({ address }))], 1)]
  budget.spend(CALL_PRICE)
  const [operated, ...answers] = await Promise.all([
    askForNfts(controller, nfts, owner, spender),
    ...questions.map((some) => askForTokens(controller, some, owner, spender)),
  ])
  const allowed = answers.flat().filter(({ units }) => units > 0n)
  const spendable = allowed.map(async ({ token, units }) => {
    const asset = await findAsset(controller, token.address)
    return { asset, amount: renderFromTokenMinimalUnit(units, asset.decimals ?? 0) }
  })
  return [...(await Promise.all(spendable)), ...operated]
}
