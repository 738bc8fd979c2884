import type { ChainControllerState, TransactionMeta } from '@/data/engine/chainRecords'
import { TransactionStatus } from '@/data/transaction/codes'
import type { Observable } from '@/lib/observable'

const { signed, submitted, cancelled, confirmed } = TransactionStatus

/** Whether the chain has not decided on the transaction yet, or its decision has not been read. */
export const isOpen = ({ status, verifiedOnBlockchain }: TransactionMeta) =>
  !verifiedOnBlockchain && (status === submitted || status === cancelled || status === confirmed)

/** Whether a node has accepted the transaction, and the user has not cancelled it. */
export const isSent = ({ status }: TransactionMeta) => status === submitted || status === confirmed

/** Whether the chain may still take the amount and fee of this transaction. */
export const isPending = (record: TransactionMeta) => isOpen(record) || record.status === signed

/** The user's transactions on one chain. Each change makes a new list and a new record, and is published at once. */
export class TransactionRecords {
  private state: Observable<ChainControllerState>
  constructor(state: Observable<ChainControllerState>) {
    this.state = state
  }

  get all() {
    return this.state.value.transactions
  }

  find(id: string) {
    return this.all.find((transaction) => transaction.id === id)
  }

  add(transaction: TransactionMeta) {
    this.state.update({ transactions: [...this.all, transaction] })
  }

  remove(id: string) {
    this.state.update({ transactions: this.all.filter((transaction) => transaction.id !== id) })
  }

  /** Replaces a record with a changed copy, and returns the copy. */
  change(id: string, change: Partial<TransactionMeta>) {
    const transaction = this.find(id)
    if (!transaction) throw new Error('The transaction is not listed.')
    const changed = { ...transaction, ...change }
    this.state.update({ transactions: this.all.map((each) => (each === transaction ? changed : each)) })
    return changed
  }
}
