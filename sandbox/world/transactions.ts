import type { OnchainTransaction } from '@/data/targets/records'
import type { MoneyFlowItem } from '@/data/smartTrader/records'
import { priceAt } from './market.ts'
import { isIncoming, type Move } from './moves.ts'
import { entityOf } from './people.ts'

const typeOf = ({ kind }: Move) => (kind === 'withdrawal' || kind === 'deposit' ? 'Transfer' : 'Swap')

/** The tokens that the trader of a move has received and sent. */
function tokensOf(move: Move): OnchainTransaction['tokens'] {
  const [own, others] = isIncoming(move) ? (['in_amount', 'out_amount'] as const) : (['out_amount', 'in_amount'] as const)
  const { token, amount, other } = move
  return { [token]: { [own]: amount }, ...(other && { [other.token]: { [others]: other.amount } }) }
}

/** A move as an entry in a list of transactions. */
export function transactionOf(move: Move): OnchainTransaction {
  const { who, venue, txn_hash, chain_id, time, usd } = move
  const [from, to] = isIncoming(move) && !move.other ? [venue, who] : [who, venue]
  return {
    txn_hash,
    chain_id,
    txn_type: typeOf(move),
    from_address: from.address,
    from_name: from.name,
    from_logo: from.logo,
    to_address: to.address,
    to_name: to.name,
    to_logo: to.logo,
    tokens: tokensOf(move),
    create_ts: time,
    amount_in_usd: usd,
  }
}

/** A move as an entry in a list of traders. For an entity, `address` is the number of its addresses. */
export function flowItemOf(move: Move, now: number): MoneyFlowItem {
  const { who, txn_hash, chain_id, time, usd, token, other } = move
  const entity = entityOf(who)
  const avg_price = priceAt(token, time)
  return {
    address: entity ? String(entity.parties.length) : who.address,
    name: entity?.name ?? who.name,
    logo: who.logo,
    entity_id: entity?.entity_id,
    chain_id,
    txn_hash,
    txn_type: typeOf(move),
    txn_ts: time,
    tokens: tokensOf(move),
    amount_in_usd: usd,
    avg_price: other && avg_price,
    percent_change: other ? Number((100 * (priceAt(token, now) / avg_price - 1)).toFixed(2)) : 0,
  }
}
