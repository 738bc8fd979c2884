import type { TransactionMeta } from '@/data/engine/chainRecords'

/** The longest call by which the list of activities tells what a transaction was to do. */
const TOLD_DATA = 266
/** What is kept of a transaction that has never left. A site could fill the phone with its data. */
export function cutShort({ transaction }: TransactionMeta) {
  const { data } = transaction
  return typeof data === 'string' ? { ...transaction, data: data.slice(0, TOLD_DATA) } : transaction
}
