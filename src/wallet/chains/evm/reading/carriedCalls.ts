import type { Budget } from '@/lib/Budget'
import { toWhole } from '@/lib/exact'
import { isGarbled, partsOf, readCall } from '@/wallet/chains/evm/callData'
import type { EvmTransaction } from '@/wallet/chains/evm/EvmTransaction'
import { type Leave, readApproval } from './approvals'
import { burntBy, spentBy } from './methods'
import { movedBy } from './transfers'
import type { Typed } from './typedData'

/** Calls that others send to the chain, and pay for, in the name of whoever has signed them, or of an account that he shares. */
type Carried = {
  from: string
  to: string
  calls: string[]
  /** So many coins leave with them. */
  value?: bigint
  /** It says more than that, which can be anything: some forwarders take a fee, in a token and to an amount that stand there. */
  hasMore?: boolean
}

/** These stand in the messages of all forwarders. Anybody may choose how one is called there, and what else stands in it. */
const forwarded = ['from', 'to', 'value', 'gas', 'nonce', 'data']
/** By which it is good for once, and for a time. */
const limits = ['nonce', 'batchId', 'deadline', 'validUntil', 'validUntilTime', 'chainId']
const hasMore = (message: object, known: string[]) => Object.keys(message).some((name) => ![...known, ...limits].includes(name))

/** The calls in a typed message; nothing when it is of another kind. */
export function carriedBy({ kind, domain, message }: Typed, signer: string, budget: Budget): Carried | undefined {
  const callsIn = (data: string) => partsOf(data, budget) ?? [data]
  const { verifyingContract: contract } = domain
  if (kind === 'MetaTransaction')
    return {
      from: signer,
      to: contract,
      calls: callsIn(message.functionSignature),
      hasMore: hasMore(message, ['from', 'functionSignature']),
    }
  const { to, value, data, operation, gasPrice } = message
  if (forwarded.every((name) => name in message))
    return { from: signer, to, calls: callsIn(data), hasMore: hasMore(message, forwarded) }
  // A shared account can also run the code of others as its own, or pay whoever sends this any price.
  const isPlain = kind === 'SafeTx' && operation === '0' && gasPrice === '0'
  return isPlain ? { from: contract, to, calls: callsIn(data), value: toWhole(value) } : undefined
}

/** What the calls give to others. Only a contract that keeps its word takes no more than they say. */
export const readCarried = ({ to, calls }: Carried, isKept: boolean) =>
  calls.flatMap((data): Leave[] => {
    const sent = { to, data, value: '0x0' } as EvmTransaction
    const moved = movedBy(sent)
    if (moved) {
      const isNft = readCall(data)?.functionName === 'safeTransferFrom' // No token knows this call.
      const units = toWhole(moved.tokenId ?? moved.units)
      return [{ contract: to, spender: moved.to, units, ...(isNft && { count: moved.units }) }]
    }
    const leave = readApproval(sent) ?? (isGarbled(data) && { contract: to, spender: to, units: 'unreadable' })
    const spent = [...burntBy(data, to), ...(isKept ? spentBy(data) : [])]
    return leave ? [leave] : spent.map(({ token, units }) => ({ contract: token, spender: to, units }))
  })
