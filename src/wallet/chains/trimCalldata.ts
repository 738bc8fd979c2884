import type { TransactionMeta } from '@/data/engine/chainRecords'

/** The longest calldata that the activity list reads, in characters. */
const LONGEST_DATA = 266
/** Shortens the calldata of a transaction that was never sent. A dapp could fill the phone's storage with it. */
export function trimCalldata({ transaction }: TransactionMeta) {
  const { data } = transaction
  return typeof data === 'string' ? { ...transaction, data: data.slice(0, LONGEST_DATA) } : transaction
}
