import { toLowerCaseEquals } from '@/lib/address'
import { toWhole } from '@/lib/exact'
import type { Leave } from './approvals'
import { addressesIn } from './logIn'
import type { Typed } from './typedData'

/** What exchanges call the token that a signed order sells, how much of it, and until when. Whatever it brings may be next to nothing. */
const sales = [
  ['sellToken', 'sellAmount', 'validTo', 'feeAmount'],
  ['makerToken', 'makerAmount', 'expiry'],
  ['makerAsset', 'makingAmount', 'expiry'],
  ['takerToken', 'takerAmount', 'expiry'],
] as const

/** Markets for NFTs take several orders with one signature, and in each of them several things. */
type Offered = { itemType: string; token: string; identifierOrCriteria: string; startAmount: string; endAmount: string }
const [SINGLE_NFT, NFT_OF_SEVERAL] = ['2', '3']
const ANY_NFT = ['4', '5']

export function readSales({ kind, domain: { verifyingContract: spender }, message }: Typed, signer: string): Leave[] {
  // Either side may sign an order, and each gives its own token. Some name no taker: whoever signs is the one.
  const isTaker = message.maker ? !toLowerCaseEquals(message.maker, signer) : toLowerCaseEquals(message.taker, signer)
  const sold = sales.flatMap(([token, amount, until, fee = '']) =>
    token.startsWith('taker') === isTaker && message[token] && message[amount]
      ? [
          {
            contract: message[token],
            spender,
            units: toWhole(message[amount]) + toWhole(message[fee] ?? 0),
            until: message[until],
          },
        ]
      : [],
  )
  if (!/^(OrderComponents|BulkOrder)$/.test(kind)) return sold
  const orders: { offer: Offered[]; endTime?: string }[] = [message.tree ?? message].flat(Infinity)
  return orders.flatMap(({ offer, endTime: until }) =>
    offer.map(({ itemType, token: contract, identifierOrCriteria, startAmount, endAmount }) => {
      if (ANY_NFT.includes(itemType)) return { contract, spender, units: 'all', until }
      const [start, end] = [toWhole(startAmount), toWhole(endAmount)]
      const amount = start > end ? start : end
      if (itemType !== SINGLE_NFT && itemType !== NFT_OF_SEVERAL) return { contract, spender, units: amount, until }
      const count = itemType === SINGLE_NFT ? 1n : amount
      return { contract, spender, units: toWhole(identifierOrCriteria), count, until }
    }),
  )
}

/** Who else gets what an order brings, where its signer has no part in it. */
export function payeeOf({ message }: Typed, signer: string) {
  const named: unknown[] = []
  JSON.stringify(message, (name, value: unknown) => {
    if (name === 'receiver' || name === 'recipient') named.push(value)
    return value
  })
  const payees = addressesIn(named)
  return payees.some((payee) => toLowerCaseEquals(payee, signer)) ? undefined : payees[0]
}
