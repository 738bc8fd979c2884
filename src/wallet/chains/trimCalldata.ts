import type { TransactionMeta } from '@/data/engine/chainRecords'

/** In characters. The activity list reads no longer calldata than this. */
const LONGEST_DATA = 266
/** Shortens the calldata of a transaction that was never sent. A dapp could fill the phone's storage with it. */
export function trimCalldata({ transaction }: TransactionMeta) {
  const { data } = transaction
  return typeof data === 'string' ? { ...transaction, data: data.slice(0, LONGEST_DATA) } : transaction
}
