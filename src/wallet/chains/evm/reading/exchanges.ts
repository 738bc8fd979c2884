import { once, uniq } from 'es-toolkit'
import { parseAbi } from 'viem/utils'
import { isGreat } from '@/config/tokens'
import { atAddress, toLowerCaseEquals } from '@/lib/address'
import { toWhole } from '@/lib/exact'
import type { Reading } from '@/wallet/chains/ChainFamily'
import { answerOf } from '@/wallet/chains/evm/askMany'
import { CALL_PRICE } from '@/wallet/chains/evm/callData'
import type { EvmController } from '@/wallet/chains/evm/EvmController'
import { holdsNft, isOwnToken } from './assets'
import { callsForOthers, countsAll, endsIn, positionsIn, tokensIn } from './methods'

/** Of exchanges that hold their users' tokens as positions: of these the first fields are enough. */
const exchangeAbi = once(() =>
  parseAbi([
    'function WETH9() view returns (address)',
    'function positions(uint256 id) view returns (uint96 nonce, address operator, address token0, address token1)',
  ]),
)

/** Nothing when the contract is no exchange of this kind. Fails when the node does not answer. */
const askExchange = <Answer>({ node }: EvmController, address: string, functionName: string, ...args: bigint[]) =>
  answerOf(node.read<Answer>({ address, abi: exchangeAbi(), functionName, args }))

/** Reads calls as an exchange carries them out, which keeps what one brings for the next. */
export async function readSteps(
  controller: EvmController,
  { from, to }: { from: string; to: string },
  calls: string[],
  { budget, listed }: Reading,
) {
  const emptied = uniq(calls.flatMap((call) => positionsIn(call, 'emptied')))
  const grown = calls.flatMap((call) => positionsIn(call, 'grown'))
  budget.spend(CALL_PRICE * (emptied.length + grown.length))
  const ownToken = calls.length ? await askExchange<string>(controller, to, 'WETH9') : undefined
  /** Whether a token stands for the chain's coins there. */
  const isCoin = (token?: string) => {
    if (ownToken) return toLowerCaseEquals(token, ownToken)
    const record = atAddress(listed, token)
    return !record || isOwnToken(controller.state.provider.ticker, record.symbol) // The list may lack the coins' own token.
  }
  const askPair = async (position: string) => {
    const fields = await askExchange<[bigint, string, string, string]>(controller, to, 'positions', toWhole(position))
    return fields?.slice(2) as string[] | undefined
  }
  const pairs = await Promise.all(emptied.map(askPair))
  const tokensOf = (position: string) => pairs[emptied.indexOf(position)] ?? [undefined]
  const isKnown = (token: string) => Boolean(atAddress(listed, token)) || toLowerCaseEquals(token, ownToken)
  const holds = (tokenId: string) => holdsNft(controller, { address: to, tokenId }, from)
  const strangers = calls.flatMap(tokensIn).filter((token) => !isKnown(token))
  // On the way one that somebody has made can have the user paid what he would get anyway.
  const isLesser = (token: string) => !isGreat(controller.chainId, token) && !isCoin(token)
  const doubtful = [...strangers, ...calls.filter(countsAll).flatMap(tokensIn).filter(isLesser)]
  const ends = calls.flatMap(endsIn)
  return {
    ownToken,
    isCoin,
    unread: callsForOthers(calls, from, isCoin, tokensOf, isKnown),
    areOwn: (await Promise.all(grown.map(holds))).every(Boolean),
    /** The code of a token that nobody knows has its turn. */
    hasStrangers: strangers.length > 0,
    /** One that is neither paid nor bought. */
    hasIntruders: doubtful.some((token) => !ends.includes(token)),
  }
}
