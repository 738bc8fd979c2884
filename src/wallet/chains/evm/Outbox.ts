import { delay, omit } from 'es-toolkit'
import { type Address, type Hex, keccak256, type TransactionSerializable } from 'viem'
import type { TransactionMeta } from '@/data/engine/chainRecords'
import { TransactionStatus } from '@/data/transaction/codes'
import { toLowerCaseEquals } from '@/lib/address'
import { toHex } from '@/lib/exact'
import { RpcError } from '@/lib/jsonRpc'
import { Lock } from '@/lib/lock'
import type { TransactionRecords } from '@/wallet/chains/TransactionRecords'
import type { Signer } from '@/wallet/contract'
import type { EvmNode } from './EvmNode'
import type { EvmTransaction } from './EvmTransaction'
import { cancelPrice, paidWei, speedUpPrice } from './fees'

const { unapproved, submitted, cancelled } = TransactionStatus

/** The transactions that compete for one place in the sender's order: the chain takes only one of them. */
export const areRivals = (one: TransactionMeta, other: TransactionMeta) =>
  one !== other && one.nonce === other.nonce && one.transaction.from === other.transaction.from

/** What it takes to send: a node, and the key that is bound at the moment. */
type Hands = { node: EvmNode; signer?: Signer }

async function sign(signer: Signer | undefined, transaction: EvmTransaction, chainId: number) {
  const { to, value, data, gas, nonce, gasPrice, maxFeePerGas, maxPriorityFeePerGas } = transaction
  if (!signer) throw new Error('No sign method defined.')
  if (!toLowerCaseEquals(signer.getAddress(), transaction.from)) throw new Error('The transaction belongs to another account.')
  const most = BigInt(maxFeePerGas ?? 0)
  const tip = BigInt(maxPriorityFeePerGas ?? 0)
  const fees = maxFeePerGas
    ? { type: 'eip1559', maxFeePerGas: most, maxPriorityFeePerGas: tip < most ? tip : most }
    : { type: 'legacy', gasPrice: BigInt(gasPrice ?? 0) }
  const unsigned = {
    chainId,
    nonce: Number(nonce),
    to: to as Address,
    value: BigInt(value),
    data: data as Hex,
    gas: BigInt(gas ?? 0),
  }
  const rawTransaction: Hex = await signer.signTransaction({ ...unsigned, ...fees } as TransactionSerializable)
  return { rawTransaction, transactionHash: keccak256(rawTransaction) }
}

const isAlreadyThere = ({ message }: RpcError) => /already ?(known|imported)/i.test(message)

/** Ends when the node has the transaction, and also when nobody can tell. Fails only when the node has refused it. */
async function deliver(node: EvmNode, { rawTransaction, transactionHash }: { rawTransaction: Hex; transactionHash: Hex }) {
  await delay(0) // The store saves at the end of each turn: by now it has the hash.
  try {
    await node.ask('eth_sendRawTransaction', rawTransaction)
  } catch (error) {
    if (!(error instanceof RpcError) || isAlreadyThere(error)) return
    // Some nodes refuse in other words what they have already got. It has arrived then.
    const known = await node.ask('eth_getTransactionByHash', transactionHash).catch(() => 'nobody can tell')
    if (!known) throw error
  }
}

/**
 * Signs and sends, one transaction after the other, so that no two take the same nonce. Before anything leaves the
 * device its hash stands in the records: whatever happens to the answer or to the app, the chain can be asked for it.
 */
export class Outbox {
  /** The transactions that are being sent or replaced. Until that is over, nobody else changes their records. */
  readonly underWay = new Set<string>()
  private lock = new Lock()
  private chainId: number
  private records: TransactionRecords
  private hands: () => Hands

  constructor(chainId: number, records: TransactionRecords, hands: () => Hands) {
    this.chainId = chainId
    this.records = records
    this.hands = hands
  }

  /** Sends a transaction that the user has approved for this fee. Only the first approval counts. */
  send(id: string, fee: Partial<EvmTransaction>) {
    return this.inTurn(id, unapproved, async ({ transaction }, { node, signer }) => {
      const nonce = toHex(await node.ask('eth_getTransactionCount', transaction.from, 'pending'))
      const complete = { ...(transaction as EvmTransaction), ...fee, nonce, chainId: this.chainId }
      const signed = await sign(signer, complete, this.chainId)
      const sent = this.records.change(id, { ...signed, nonce, transaction: complete, status: submitted })
      await deliver(node, signed)
      return sent
    })
  }

  /** Sends the same once more for a better price. Answers the new record; the chain will take one of the two. */
  speedUp(id: string, fastWei: bigint) {
    return this.inTurn(id, submitted, async (original, { node, signer }) => {
      const transaction = omit(original.transaction as EvmTransaction, ['maxFeePerGas', 'maxPriorityFeePerGas'])
      const faster = { ...transaction, gasPrice: toHex(speedUpPrice(this.highestPaid(original), fastWei)) }
      const signed = await sign(signer, faster, this.chainId)
      const replacement = { ...original, ...signed, id: crypto.randomUUID(), time: Date.now(), transaction: faster }
      this.records.add(replacement)
      try {
        await deliver(node, signed)
      } catch (error) {
        this.records.remove(replacement.id)
        throw error
      }
      return replacement
    })
  }

  /** Sends nothing to the sender in place of the transaction. The record keeps both hashes: either may win. */
  cancel(id: string, wantedWei: bigint) {
    return this.inTurn(id, submitted, async (original, { node, signer }) => {
      const { from, gas, nonce } = original.transaction as EvmTransaction
      const gasPrice = toHex(cancelPrice(this.highestPaid(original), wantedWei))
      const signed = await sign(signer, { from, to: from, value: '0x0', gas, nonce, gasPrice }, this.chainId)
      this.records.change(id, { cancelHash: signed.transactionHash })
      try {
        await deliver(node, signed)
      } catch (error) {
        this.records.change(id, { cancelHash: undefined })
        throw error
      }
      return this.records.change(id, { status: cancelled })
    })
  }

  /** Answers nothing when the transaction is not in this state, or is being worked on already. */
  private async inTurn<Result>(
    id: string,
    status: string,
    work: (transaction: TransactionMeta, hands: Hands) => Promise<Result>,
  ) {
    const transaction = this.records.find(id)
    if (transaction?.status !== status || this.underWay.has(id)) return undefined
    const hands = this.hands()
    this.underWay.add(id)
    try {
      return await this.lock.run(() => work(transaction, hands))
    } finally {
      this.underWay.delete(id)
    }
  }

  private highestPaid(transaction: TransactionMeta) {
    const rivals = this.records.all.filter((other) => other.status === submitted && areRivals(transaction, other))
    const competing = [transaction, ...rivals]
    return competing
      .map((each) => paidWei(each.transaction as EvmTransaction))
      .reduce((most, price) => (price > most ? price : most))
  }
}
