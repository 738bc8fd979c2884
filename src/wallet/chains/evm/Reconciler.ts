import { isEqual, pick } from 'es-toolkit'
import type { TransactionMeta } from '@/data/engine/chainRecords'
import { TransactionStatus } from '@/data/transaction/codes'
import { toWhole } from '@/lib/exact'
import type { TransactionRecords } from '@/wallet/chains/TransactionRecords'
import type { EvmNode } from './EvmNode'
import { areRivals } from './Outbox'

const REVERSED = 'Transaction failed. The transaction was reversed'
const REPLACED = 'Transaction failed. The transaction was dropped or replaced by a new one'

type Receipt = { status: string; gasUsed: string; effectiveGasPrice?: string; transactionHash: string }

const { submitted, cancelled, confirmed, failed } = TransactionStatus
/** The chain has not decided yet, or its decision has not been read. */
const isOpen = ({ status, verifiedOnBlockchain }: TransactionMeta) =>
  !verifiedOnBlockchain && (status === submitted || status === cancelled || status === confirmed)

const isSameTransfer = (one: TransactionMeta, other: TransactionMeta) => {
  const fields = ['to', 'value', 'data']
  return isEqual(pick(one.transaction, fields), pick(other.transaction, fields))
}

/** Brings the records in line with the chain. */
export class Reconciler {
  private chainId: number
  private records: TransactionRecords
  /** Hears how a transaction has ended: by its record, or by that of the replacement which has done the same in its place. */
  private announce: (id: string, outcome: TransactionMeta) => void
  /** Those without a receipt although the chain had passed their nonce. A receipt may lag behind, by one cycle. */
  private suspects = new Set<string>()

  constructor(chainId: number, records: TransactionRecords, announce: (id: string, outcome: TransactionMeta) => void) {
    this.chainId = chainId
    this.records = records
    this.announce = announce
  }

  /** One cycle. Records that are `underWay` are left to whoever works on them. */
  async run(node: EvmNode, underWay: ReadonlySet<string>) {
    // Earlier versions of the app have filed transactions of other chains here, too.
    const isMine = ({ id, chainId }: TransactionMeta) => chainId === this.chainId && !underWay.has(id)
    const open = () => this.records.all.filter((record) => isOpen(record) && isMine(record))
    await Promise.all(
      open().map(async ({ id, transactionHash, cancelHash }) => {
        for (const hash of [transactionHash, cancelHash]) {
          const receipt = hash && (await node.ask<Receipt | null>('eth_getTransactionReceipt', hash))
          if (receipt && open().some((record) => record.id === id)) this.settle(id, receipt)
        }
      }),
    )
    for (const record of open()) {
      const winner = this.records.all.find((other) => other.verifiedOnBlockchain && areRivals(record, other))
      if (winner) this.endReplaced(record, winner)
    }
    for (const sender of new Set(open().map(({ transaction }) => transaction.from as string))) {
      const next = toWhole(await node.ask('eth_getTransactionCount', sender, 'latest'))
      for (const record of open()) if (record.transaction.from === sender) this.endForgotten(record, next)
    }
  }

  private settle(id: string, { status, gasUsed, effectiveGasPrice, transactionHash }: Receipt) {
    const { transaction, cancelHash } = this.records.find(id)!
    const known = { verifiedOnBlockchain: true, transaction: { ...transaction, gasUsed, effectiveGasPrice } }
    if (transactionHash === cancelHash) {
      this.records.change(id, { ...known, status: cancelled })
      return
    }
    const outcome = toWhole(status) ? { status: confirmed } : { status: failed, error: { message: REVERSED } }
    this.announce(id, this.records.change(id, { ...known, ...outcome }))
  }

  private endReplaced({ id }: TransactionMeta, winner: TransactionMeta) {
    const replacedBy = winner.status === cancelled ? winner.cancelHash : winner.transactionHash
    const loser = this.records.change(id, { status: failed, error: { message: REPLACED }, replacedBy })
    this.announce(id, winner.status !== cancelled && isSameTransfer(winner, loser) ? winner : loser)
  }

  /** A transaction that is not listed here has taken its place. */
  private endForgotten({ id, nonce }: TransactionMeta, next: bigint) {
    const isPassed = toWhole(nonce ?? 0) < next
    if (isPassed && this.suspects.has(id))
      this.announce(id, this.records.change(id, { status: failed, error: { message: REPLACED } }))
    if (isPassed) this.suspects.add(id)
    else this.suspects.delete(id)
  }
}
