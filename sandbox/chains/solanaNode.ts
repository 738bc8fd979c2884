import {
  type Address,
  getBase58Decoder,
  getBase64Encoder,
  getCompiledTransactionMessageDecoder,
  getSignatureFromTransaction,
  getTransactionDecoder,
  lamports,
  type Signature,
  type Transaction,
} from '@solana/kit'
import { FailedTransactionMetadata, LiteSVM } from 'litesvm'
import { gift } from './addresses.ts'
import type { ChainNode } from './chains.ts'

const SLOT_MS = 400
/** The number of slots for which a blockhash is valid in transactions. */
const LIFETIME = 150
const FINAL_AFTER = 32
const FIRST_SLOT = 1000

type Executed = { slot: number; blockTime: number; wire: string; meta: { err: unknown; [name: string]: unknown } }

class NodeError extends Error {
  code: number
  data?: unknown
  constructor(code: number, message: string, data?: unknown) {
    super(message)
    this.code = code
    this.data = data
  }
}

/** The error in the format of real nodes: "BlockhashNotFound", {InstructionError: [0, {Custom: 1}]}. */
function errorOf(failed: FailedTransactionMetadata) {
  const [, text = ''] = failed.toString().match(/err: (.+?), meta: /) ?? []
  const [, index, name, custom] = text.match(/^InstructionError\((\d+), (\w+)(?:\((\d+)\))?\)$/) ?? []
  if (name) return { InstructionError: [Number(index), custom ? { [name]: Number(custom) } : name] }
  const [, kind, account] = text.match(/^(\w+) \{ account_index: (\d+) \}$/) ?? []
  return kind ? { [kind]: { account_index: Number(account) } } : text
}

/** A Solana chain in this process: a real virtual machine, and around it the slots and the transaction history of a node. */
class SolanaChain {
  private svm = new LiteSVM()
    .withBlockhashCheck(false) // The virtual machine accepts only the newest blockhash. `isAlive` also accepts recent ones.
    .withTransactionHistory(1_000_000n) // Once a transaction is dropped from the history, it could be executed a second time.
  private start = Date.now()
  private skipped = 0
  private blockhash = { slot: -1, hash: '' }
  private slotOf = new Map<string, number>()
  private executed = new Map<Signature, Executed>()
  /** Accepted transactions that are in no block yet. Undefined while transactions get into a block at once. */
  private held?: { transaction: Transaction; wire: string }[]

  private get slot() {
    return FIRST_SLOT + this.skipped + Math.floor((Date.now() - this.start) / SLOT_MS)
  }
  private withContext = (value: unknown) => ({ context: { slot: this.slot }, value })

  methods: Record<string, (...params: any[]) => unknown> = {
    getBalance: (owner: Address) => this.withContext(Number(this.svm.getBalance(owner) ?? 0)),
    getMinimumBalanceForRentExemption: (size: number) => Number(this.svm.minimumBalanceForRentExemption(BigInt(size))),
    getBlockHeight: ({ commitment = 'finalized' } = {}) => this.slot - (commitment === 'finalized' ? FINAL_AFTER : 0),
    getSignatureStatuses: (signatures: Signature[]) => this.withContext(signatures.map((signature) => this.statusOf(signature))),
    getLatestBlockhash: () => {
      if (this.blockhash.slot !== this.slot) {
        this.svm.expireBlockhash()
        this.blockhash = { slot: this.slot, hash: this.svm.latestBlockhash() }
        this.slotOf.set(this.blockhash.hash, this.slot)
      }
      const { slot, hash } = this.blockhash
      return this.withContext({ blockhash: hash, lastValidBlockHeight: slot + LIFETIME })
    },
    getTransaction: (signature: Signature) => {
      const { wire, ...executed } = this.executed.get(signature) ?? {}
      return wire ? { ...executed, transaction: [wire, 'base64'], version: 0 } : null
    },
    sendTransaction: (wire: string, { skipPreflight = false } = {}) => {
      const transaction = getTransactionDecoder().decode(getBase64Encoder().encode(wire))
      const err = skipPreflight ? undefined : this.preflightError(transaction)
      if (err) throw new NodeError(-32002, `Transaction simulation failed: ${JSON.stringify(err)}`, { err })
      if (this.held) this.held.push({ transaction, wire })
      else this.execute(transaction, wire)
      return getSignatureFromTransaction(transaction)
    },
    requestAirdrop: (owner: Address, amount: number) => this.pay(owner, BigInt(amount)),

    // For tests: keep transactions out of the blocks until the release, and skip time.
    sandbox_hold: () => void (this.held ??= []),
    sandbox_release: () => {
      const held = this.held ?? []
      this.held = undefined
      for (const { transaction, wire } of held) this.execute(transaction, wire)
      return null
    },
    sandbox_skipSlots: (count: number) => (this.skipped += count),
  }

  pay(owner: Address, amount: bigint) {
    const payment = this.svm.airdrop(owner, lamports(amount))
    return payment && 'signature' in payment ? getBase58Decoder().decode(payment.signature()) : null
  }

  private isAlive(transaction: Transaction) {
    const { lifetimeToken } = getCompiledTransactionMessageDecoder().decode(transaction.messageBytes) as { lifetimeToken: string }
    return this.slot <= (this.slotOf.get(lifetimeToken) ?? -Infinity) + LIFETIME
  }

  private preflightError(transaction: Transaction) {
    if (!this.isAlive(transaction)) return 'BlockhashNotFound'
    const result = this.svm.simulateTransaction(transaction)
    return result instanceof FailedTransactionMetadata ? errorOf(result) : undefined
  }

  private execute(transaction: Transaction, wire: string) {
    const signature = getSignatureFromTransaction(transaction)
    // Real nodes too drop expired and repeated transactions without an error.
    if (!this.isAlive(transaction) || this.executed.has(signature)) return
    const { staticAccounts } = getCompiledTransactionMessageDecoder().decode(transaction.messageBytes)
    const balances = () => staticAccounts.map((account) => Number(this.svm.getBalance(account) ?? 0))
    const preBalances = balances()
    const result = this.svm.sendTransaction(transaction)
    const postBalances = balances()
    const isFailed = result instanceof FailedTransactionMetadata
    const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0)
    const fee = sum(preBalances) - sum(postBalances)
    if (isFailed && !fee) return // No fee was paid, so the transaction gets into no block.
    const logMessages = (isFailed ? result.meta() : result).logs()
    this.executed.set(signature, {
      slot: this.slot,
      blockTime: Math.floor(Date.now() / 1000),
      wire,
      meta: { err: isFailed ? errorOf(result) : null, fee, preBalances, postBalances, logMessages },
    })
  }

  private statusOf(signature: Signature) {
    const executed = this.executed.get(signature)
    if (!executed) return null
    const age = this.slot - executed.slot
    const { err } = executed.meta
    return {
      slot: executed.slot,
      confirmations: age < FINAL_AFTER ? age : null,
      err,
      status: err ? { Err: err } : { Ok: null },
      confirmationStatus: age < 1 ? 'processed' : age < FINAL_AFTER ? 'confirmed' : 'finalized',
    }
  }
}

export async function startSolanaNode(): Promise<ChainNode> {
  let chain = new SolanaChain()
  return {
    async ask({ method, params = [] }) {
      if (!Object.hasOwn(chain.methods, method)) return { error: { code: -32601, message: `Method not found: ${method}` } }
      try {
        return { result: chain.methods[method]!(...params) ?? null }
      } catch (error) {
        if (error instanceof NodeError) return { error: { code: error.code, message: error.message, data: error.data } }
        return { error: { code: -32602, message: `Invalid params: ${String(error)}` } }
      }
    },
    give: async (owner) => void chain.pay(owner as Address, gift.coins * 1_000_000_000n),
    reset: async () => void (chain = new SolanaChain()),
    stop: () => {},
  }
}
