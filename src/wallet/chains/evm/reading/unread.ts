import { once, uniq, uniqBy } from 'es-toolkit'
import { parseAbi } from 'viem/utils'
import { toLowerCaseEquals } from '@/lib/address'
import { toWhole, type Whole } from '@/lib/exact'
import type { Reading, Unread } from '@/wallet/chains/ChainFamily'
import { addressesAmong, CALL_PRICE, readCall } from '@/wallet/chains/evm/callData'
import type { EvmController } from '@/wallet/chains/evm/EvmController'
import { findAllowed } from './allowed'
import { actsAsCaller, findHoldings, holdsNft, isOwnToken, tokenAt } from './assets'
import { isGenuine } from './genuine'
import { areWhole, callsForOthers, givesCoins, isSure, methodOf, positionsIn, receiversOf, spentBy, tokensIn } from './methods'
import { addresseeOf } from './transfers'

/** Of exchanges that hold their users' tokens as positions: of these the first fields are enough. */
const exchangeAbi = once(() =>
  parseAbi([
    'function WETH9() view returns (address)',
    'function positions(uint256 id) view returns (uint96 nonce, address operator, address token0, address token1)',
  ]),
)

/** Nothing when the contract is no exchange of this kind, or does not answer. */
const askExchange = <Answer>({ node }: EvmController, address: string, functionName: string, ...args: bigint[]) =>
  node.read<Answer>({ address, abi: exchangeAbi(), functionName, args }).catch(() => undefined)

/** The two tokens of a position. */
async function findPair(controller: EvmController, exchange: string, position: string) {
  const fields = await askExchange<[bigint, string, string, string]>(controller, exchange, 'positions', toWhole(position))
  return fields?.slice(2) as string[] | undefined
}

/** What the wallet cannot read of some calls to a contract; nothing when it can tell all that they do. */
export async function findUnread(
  controller: EvmController,
  { from, to, value = 0 }: { from: string; to: string; value?: Whole },
  calls: string[],
  reading: Reading,
): Promise<Unread | undefined> {
  const { state, chainId } = controller
  // Other wallets give addresses code of their own, which carries out whatever its owner asks of himself.
  if (toLowerCaseEquals(to, from) && calls.some((call) => call !== '0x'))
    return { assets: [{ isNativeToken: true, symbol: state.provider.ticker }], isOfAll: true }
  const { listed } = reading
  const others = calls.filter((call) => call !== '0x' && !readCall(call))
  const emptied = uniq(others.flatMap((call) => positionsIn(call, 'emptied')))
  const grown = others.flatMap((call) => positionsIn(call, 'grown'))
  reading.budget.spend(CALL_PRICE * (emptied.length + grown.length))
  const ownToken = others.length > 1 || others.some(givesCoins) ? await askExchange<string>(controller, to, 'WETH9') : undefined
  const isCoin = (token: string) => {
    if (ownToken) return toLowerCaseEquals(token, ownToken)
    const record = tokenAt(listed, token)
    return !record || isOwnToken(state.provider.ticker, record.symbol) // The list may lack the coins' own token.
  }
  const pairs = await Promise.all(emptied.map((position) => findPair(controller, to, position)))
  const tokensOf = (position: string) => pairs[emptied.indexOf(position)] ?? [undefined]
  const isKnown = (token: string) => Boolean(tokenAt(listed, token)) || toLowerCaseEquals(token, ownToken)
  const unread = callsForOthers(others, from, isCoin, tokensOf, isKnown)
  const holds = (tokenId: string) => holdsNft(controller, { address: to, tokenId }, from)
  const areOwn = (await Promise.all(grown.map(holds))).every(Boolean)
  const addressees = uniq(calls.flatMap((call) => addresseeOf(call) ?? []))
  const isFair = !unread.length && areOwn && !addressees.length
  const isKept = isFair && isGenuine(chainId, to) && (!others.length || areWhole(others))
  // Coins wait there to be spent. A stranger's token could fetch them before, and the user's own tokens would take their place.
  const canFetch = isKept && toWhole(value) > 0n && !others.flatMap(tokensIn).every(isKnown)
  if (isKept && !canFetch) return undefined
  // Whatever any other contract is asked, it can do with what it has leave for.
  const spenders = uniq([to, ...addressees])
  const found = (await Promise.all(spenders.map((spender) => findAllowed(controller, spender, from, reading)))).flat()
  const allowed = isKept ? found.filter(({ asset }) => asset.address && isCoin(asset.address)) : found
  // A token's own contract does what it is asked.
  const isRead = isFair && (isKept || !others.length || tokenAt(listed, to))
  if (isRead && !allowed.length) return undefined
  if (!unread.length && areOwn) return { assets: [], allowed }
  // A call that the app knows is here since it gives something to somebody else. A token that it names is no person.
  const gifts = unread.filter((call) => methodOf(call) && !receiversOf(call).some((to) => tokenAt(listed, to)))
  const namedIn = (call: string) => [...addressesAmong(call.slice(10)), ...spentBy(call).map(({ token }) => token.toLowerCase())]
  const named = gifts.length || actsAsCaller(chainId, to) ? calls.flatMap(namedIn) : []
  const assets = await findHoldings(controller, uniq([to, ...named]), from, reading)
  // Savings are taken from their giver also where the call does not say of which token.
  const isSilent = gifts.some((call) => !isSure(call))
  const taken = isSilent ? allowed.map(({ asset }) => asset) : []
  return {
    assets: uniqBy([...assets, ...taken], ({ address }) => address?.toLowerCase()),
    allowed,
    // Whatever else there is weighs more.
    isForOthers: unread.some(isSure) && (unread.every(isSure) || !assets.length),
  }
}
