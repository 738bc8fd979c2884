import { uniq, uniqBy } from 'es-toolkit'
import { atAddress, toLowerCaseEquals } from '@/lib/address'
import { toWhole, type Whole } from '@/lib/exact'
import type { Reading, Unread } from '@/wallet/chains/ChainFamily'
import { addressesAmong, readCall } from '@/wallet/chains/evm/callData'
import type { EvmController } from '@/wallet/chains/evm/EvmController'
import { findAllowed } from './allowed'
import { readApproval } from './approvals'
import { actsAsCaller, findAsset, findBalance, findHoldings } from './assets'
import { readSteps } from './exchanges'
import { isForAnybody, isGenuine } from './genuine'
import { areWhole, isSure, methodOf, receiversOf, spentBy, takeCoins } from './methods'
import { addresseeOf, movedBy, ownerIn, transferOf } from './transfers'

/** Whether a call of a token is a present to whoever comes first: exchanges and banks keep nothing for those who send it so. */
function isForFirst(chainId: number, to: string, data: string) {
  const call = { from: '', to, data, value: '0x0' }
  const payee = data === '0x' ? '' : (transferOf(call)?.to ?? '')
  return isGenuine(chainId, payee) || isForAnybody(readApproval(call) ?? { spender: payee, units: 'all' })
}

/** Whether a call gives none of a token. Where each has its number, that is the first one. */
const givesNone = (to: string, data: string) =>
  (readApproval({ to, data }) ?? transferOf({ from: '', to, data, value: '0x0' }))?.units === 0n

/** Whether no contract that nobody has listed is among them, for certain. */
async function arePeople({ node }: EvmController, addresses: string[], { listed }: Reading) {
  const unknown = uniq(addresses).filter((address) => !atAddress(listed, address))
  const codes = unknown.map((address) => node.ask('eth_getCode', address, 'latest').catch(() => undefined))
  return (await Promise.all(codes)).every((code) => code === '0x')
}

/** Whether somebody gives away more than he has. A contract that lets him do so means something else by the number. */
async function isTooMuch(controller: EvmController, from: string, to: string, data: string) {
  const call = readCall(data)
  return call?.functionName === 'transfer' && call.args[1] > (await findBalance(controller, to, from))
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
  if (calls.some((call) => isForFirst(chainId, to, call))) return { assets: [], isForOthers: true }
  const { listed } = reading
  const others = calls.filter((call) => call !== '0x' && !readCall(call))
  const steps = await readSteps(controller, { from, to }, others, reading)
  const { areOwn, ownToken, isCoin } = steps
  // Some calls have in the same place who gets something, or which token it is. One on the list is no person.
  const namesToken = (call: string) => {
    const named = isSure(call) ? [] : receiversOf(call)
    return named.length > 0 && named.every((address) => atAddress(listed, address))
  }
  const unread = steps.unread.filter((call) => !namesToken(call))
  const addressees = uniq(calls.flatMap((call) => addresseeOf(call) ?? []))
  const isFair = !steps.unread.length && areOwn && !addressees.length
  const hasCoins = toWhole(value) > 0n
  // Of several calls one can use up all coins, and leave for whoever comes first what it took them for: the next takes the user's tokens.
  const isRead = others.length
    ? (!hasCoins || calls.length === 1) && areWhole(others) && !steps.hasIntruders && takeCoins(others, toWhole(value), isCoin)
    : !hasCoins
  const isKept = isFair && isGenuine(chainId, to) && isRead
  if (isKept && !(hasCoins && steps.hasStrangers)) return undefined

  // Whatever any other contract is asked, it can do with what it has leave for.
  const words = calls.flatMap((call) => addressesAmong(call.slice(10)))
  const named = uniq([...(ownToken ? [ownToken.toLowerCase()] : []), ...words])
  const spenders = uniq([to, ...addressees])
  const found = await Promise.all(spenders.map((spender) => findAllowed(controller, spender, from, named, reading))).catch(
    () => undefined,
  )
  const leave = found?.flat() ?? []
  // From a genuine one a stranger's token can fetch the coins before they are spent. Then the user's own tokens take their place.
  const allowed = isKept ? leave.filter(({ asset }) => isCoin(asset.address)) : leave
  // A token's own contract does what it is asked, and takes no coins for it. Of what other contracts are sent they make what they like.
  const isPaid = calls.every((call) => call === '0x')
  const payees = isPaid ? [to] : calls.flatMap((data) => movedBy({ from, to, data, value: '0x0' })?.to ?? [])
  const isOfOthers = calls.some((call) => !toLowerCaseEquals(ownerIn(call) ?? from, from))
  // A collection keeps its word in the calls that all have. Of whatever else nobody names not even that is known: a market's debt, or its right
  // to lend, takes the same calls as a token.
  const isKnownCall = !others.length && !hasCoins && !calls.some((call) => givesNone(to, call))
  const isCollection = async () => Boolean(atAddress(reading.nfts, to) ?? (await findAsset(controller, to)).standard)
  const isPlain = async () =>
    !isOfOthers &&
    (isPaid || atAddress(listed, to) || (isKnownCall && (await isCollection()))) &&
    (await arePeople(controller, payees, reading)) &&
    !(await Promise.all(calls.map((call) => isTooMuch(controller, from, to, call)))).some(Boolean)
  if (isFair && found && !allowed.length && (isKept || (await isPlain()))) return undefined
  if (!unread.length && areOwn) return { assets: [], allowed }

  // A call that the app knows is here since it gives something to somebody else.
  const gifts = unread.filter((call) => methodOf(call))
  const spent = calls.flatMap((call) => spentBy(call).map(({ token }) => token.toLowerCase()))
  const concerned = gifts.length || actsAsCaller(chainId, to) ? [...spent, ...words] : []
  const assets = await findHoldings(controller, uniq([to, ...concerned]), from, reading)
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
