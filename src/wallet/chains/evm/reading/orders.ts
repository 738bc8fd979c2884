import { groupBy, partition } from 'es-toolkit'
import { toLowerCaseEquals } from '@/lib/address'
import { toWhole } from '@/lib/exact'
import { isEvmAddress } from '@/wallet/chains/evm/EvmTransaction'
import type { Leave } from './approvals'
import { COIN, isMarket, isNftMarket, paysCoins } from './genuine'
import { addressesIn } from './logIn'
import type { Typed } from './typedData'

/** What exchanges call the token that a signed order sells, how much of it, until when, and what it shall bring. */
const sales = [
  { token: 'sellToken', amount: 'sellAmount', fee: 'feeAmount', until: 'validTo', bought: 'buyToken', least: 'buyAmount' },
  { token: 'makerAsset', amount: 'makingAmount', until: 'expiry', bought: 'takerAsset', least: 'takingAmount' },
  { token: 'makerToken', amount: 'makerAmount', until: 'expiry', bought: 'takerToken', least: 'takerAmount' },
  { token: 'takerToken', amount: 'takerAmount', until: 'expiry', bought: 'makerToken', least: 'makerAmount' },
]

/** Either side may sign an order, and each gives its own token. Some name no taker: whoever signs is the one. */
function salesIn({ message }: Typed, signer: string) {
  const isTaker = message.maker ? !toLowerCaseEquals(message.maker, signer) : toLowerCaseEquals(message.taker, signer)
  return sales.filter(({ token, amount }) => token.startsWith('taker') === isTaker && message[token] && message[amount])
}

/** Of this kind an order can name code that sets another price. */
const hasOwnPrice = ({ makerAsset, makerTraits = 0 }: Typed['message']) =>
  Boolean(makerAsset) && ((toWhole(makerTraits) >> 249n) & 1n) === 1n

/** So much an order brings at least, where it is signed for an exchange that keeps to that. */
export function priceOf(typed: Typed, signer: string): { token?: string; units: bigint } | undefined {
  const { kind, domain, message } = typed
  if (isNftMarket(domain.verifyingContract)) {
    const own = sharesIn(message).filter(({ payee }) => toLowerCaseEquals(payee, signer))
    // Taken for an NFT, a token is paid by another call, which need not bring any.
    const isMoney = ({ token, itemType }: (typeof own)[number]) =>
      itemType === undefined || String(itemType) === (token ? TOKEN : NETWORK_COIN)
    const isOne = kind === 'OrderComponents' && own.every((share) => share.token === own[0]!.token && isMoney(share))
    // What he offers himself can be what he is paid with.
    const isOwn = readSales(typed, signer).some(({ contract }) => toLowerCaseEquals(contract, own[0]?.token))
    return isOne && !isOwn ? { token: own[0]?.token, units: sumOf(own) } : undefined
  }
  const [sale] = salesIn(typed, signer)
  if (!sale || !isMarket(domain.verifyingContract) || hasOwnPrice(message)) return undefined
  const { [sale.bought]: token, [sale.least]: units } = message
  const isPaid = isEvmAddress(token) && (!toLowerCaseEquals(token, COIN) || paysCoins(domain.verifyingContract))
  return isPaid && units !== undefined ? { token, units: toWhole(units) } : undefined
}

/** Markets for NFTs take several orders with one signature, and in each of them several things. */
type Offered = { itemType: string; token: string; identifierOrCriteria: string; startAmount: string; endAmount: string }
const [NETWORK_COIN, TOKEN, SINGLE_NFT, NFT_OF_SEVERAL] = ['0', '1', '2', '3']
const ANY_NFT = ['4', '5']
/** Of these a buyer may take a part. */
const PARTIAL = ['1', '3']

export function readSales(typed: Typed, signer: string): Leave[] {
  const { kind, domain, message } = typed
  const { verifyingContract: spender } = domain
  const sold = salesIn(typed, signer).map(({ token, amount, fee = '', until }) => ({
    contract: message[token],
    spender,
    units: toWhole(message[amount]) + toWhole(message[fee] ?? 0),
    isUpTo: true,
    until: message[until],
  }))
  if (!/^(OrderComponents|BulkOrder)$/.test(kind)) return sold
  const orders: { offer: Offered[]; orderType?: string; endTime?: string }[] = [message.tree ?? message].flat(Infinity)
  return orders.flatMap(({ offer, orderType = '', endTime: until }) =>
    offer.map(({ itemType, token: contract, identifierOrCriteria, startAmount, endAmount }) => {
      if (ANY_NFT.includes(itemType)) return { contract, spender, units: 'all', until }
      const [start, end] = [toWhole(startAmount), toWhole(endAmount)]
      const amount = start > end ? start : end
      if (itemType !== SINGLE_NFT && itemType !== NFT_OF_SEVERAL) {
        return { contract, spender, units: amount, isUpTo: start !== end || PARTIAL.includes(orderType), until }
      }
      const count = itemType === SINGLE_NFT ? 1n : amount
      return { contract, spender, units: toWhole(identifierOrCriteria), count, until }
    }),
  )
}

/** Who gets what by an order, and how much of it at least, where the order says so. */
function sharesIn(message: Typed['message']) {
  const shares: { payee: string; token?: string; units: bigint; itemType?: string }[] = []
  JSON.stringify(message, (_, record: Typed['message'] | undefined) => {
    const [payee] = addressesIn([record?.recipient ?? record?.receiver])
    const [token] = addressesIn([record?.token])
    const amounts = [record?.amount, record?.startAmount, record?.endAmount].filter(isNumber).map(toWhole)
    const units = amounts.reduce((one, other) => (one < other ? one : other), amounts[0] ?? 0n)
    if (payee) shares.push({ payee, token, units, itemType: record?.itemType })
    return record
  })
  return shares
}
const isNumber = (value: unknown): value is string => /^\d+$/.test(`${value as string}`)
const sumOf = (shares: { units: bigint }[]) => shares.reduce((sum, { units }) => sum + units, 0n)

/** Who else gets what an order brings, where its signer has no part in it, or the smaller one. What he sells himself can pay a fee. */
export function payeeOf({ message }: Typed, signer: string, sold: string[]) {
  const shares = sharesIn(message)
  const [own, others] = partition(shares, ({ payee }) => toLowerCaseEquals(payee, signer))
  if (!own.length) return others[0]?.payee
  const ownOf = (token?: string) => sumOf(own.filter((share) => share.token === token))
  const paid = Object.values(groupBy(others, ({ token = '' }) => token)).filter(
    ([{ token } = {}]) => !sold.some((one) => toLowerCaseEquals(one, token)),
  )
  return paid.find((all) => sumOf(all) > ownOf(all[0]!.token))?.[0]!.payee
}
