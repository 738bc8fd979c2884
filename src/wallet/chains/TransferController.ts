import { delay, pick } from 'es-toolkit'
import type { EChainType } from '@/config/chainTypes'
import type { TransactionMeta } from '@/data/engine/chainRecords'
import { TransactionStatus } from '@/data/transaction/codes'
import { fromSmallestUnit, toSmallestUnit } from '@/lib/exact'
import { RpcError } from '@/lib/jsonRpc'
import { Lock } from '@/lib/lock'
import type { Signer } from '@/wallet/contract'
import { whyNot, whyNotSent } from '@/wallet/whyNot'
import { ChainController, type ChainServices } from './ChainController'

const BALANCE_PERIOD_MS = 10_000
const OUTCOME_PERIOD_MS = 1_000
const REPEAT_PERIOD_MS = 2_000
/** By then a block has a transfer that a node took, and said no. */
const DOUBT_MS = 2_000

/** `amount` is in the coin's smallest unit. */
export type Transfer = {
  from: string
  to: string
  amount: bigint
  /** Where the chain has other coins beside its own: the address of one of them. */
  coin?: string
  gasLimit?: string
  gasPrice?: string
  /** What a dapp has the chain do in place of a transfer, in the family's form. */
  call?: unknown
}
/** Ready to be sent. */
type SignedTransfer = {
  /** Nothing where only the node's answer brings it: a transfer whose answer is lost then has failed. */
  hash?: string
  wire: string
  /** When the chain stops taking it, in whatever the family's nodes count. */
  expiry: number
  /** What no other transfer can have as long as this one is open: its number, or the coins that it spends. */
  uses?: string[]
}
type SentTransfer = { hash: string; from: string; expiry: number; time: number }
/** What the chain has made of a transfer: it refused it, or it took it at a place (`nonce`) and for a fee. */
export type Outcome = { error: string } | { nonce: string; gasUsed: string }

/** A node of a chain family. All calls fail when it does not answer. */
export type TransferNode = {
  balanceOf: (address: string) => Promise<bigint>
  /** Where the chain keeps no address with less, but for an empty one. */
  leastBalance?: () => Promise<bigint>
  isHealthy: () => Promise<boolean>
  /** `used` is what the open transfers use. */
  sign: (transfer: Transfer, signer: Signer, used: string[]) => Promise<SignedTransfer>
  /** Fails with an `RpcError` only when the chain will never see the transfer. Gives the hash where that was not known. */
  send: (wire: string) => Promise<string | void>
  /** In the order of the question; nothing for one that is not decided. */
  outcomesOf: (sent: SentTransfer[]) => Promise<(Outcome | undefined)[]>
}
/** What somebody has sent to the user; `amount` is in the coin's smallest unit, `time` in milliseconds. */
export type Received = { hash: string; from: string; amount: bigint; time: number }
/** What a controller needs to know of its family. */
export type TransferTerms = {
  chainType: EChainType
  coinDecimals: number
  isValidAddress: (address: string) => boolean
  /** Fails on a call that can never be made from this address. */
  checkCall?: (call: any, from: string) => void
  /** A promise where its code is read when it is first needed. */
  nodeAt: (url: string) => TransferNode | Promise<TransferNode>
  /** Its nodes may lose a transfer that they have taken. It goes out again, which the chain carries out once at most. */
  losesTransfers?: boolean
  hasTokens?: boolean
  /** What an address has received, where somebody can tell. */
  receivedBy?: (address: string, chainId: number) => Promise<Received[]>
}

const FIELDS = ['from', 'to', 'symbol', 'coin', 'gasLimit', 'gasPrice', 'call']

/**
 * The hands on a chain where the wallet makes transfers alone, and where a sent one can neither be changed nor called back.
 * Whoever pays once is never told that the payment has failed.
 */
export class TransferController extends ChainController {
  readonly chainType: EChainType
  private family: TransferTerms
  private sending = new Lock()
  /** On its way to a node for the first time. */
  private leaving?: string

  constructor(chainId: number, services: ChainServices, family: TransferTerms) {
    super(chainId, services)
    this.family = family
    this.chainType = family.chainType
    this.setRpcTarget()
    this.poll(() => this.updateBalances(), BALANCE_PERIOD_MS)
    if (family.receivedBy) this.poll(() => this.listReceived(), BALANCE_PERIOD_MS)
    this.poll(() => this.settle(), OUTCOME_PERIOD_MS, { always: true })
    if (family.losesTransfers) this.poll(() => this.sendAgain(), REPEAT_PERIOD_MS, { always: true })
  }

  /** The one that the RPC list names by now. */
  private async node() {
    this.setRpcTarget()
    const { rpcTarget } = this.state.provider
    if (!rpcTarget) throw new Error('The chain has no node yet.')
    return this.family.nodeAt(rpcTarget)
  }

  setRpcTarget() {
    const entry = this.services.rpcOf(this.chainId)
    if (!entry || entry.rpc_url === this.state.provider.rpcTarget) return
    const { ticker, rpc_url: rpcTarget, name: nickname } = entry
    this.updateState({ provider: { type: 'rpc', ticker, rpcTarget, nickname, chainId: this.chainId } }, true)
    void this.updateBalances()
  }

  async updateBalances(force = false) {
    if (!force && !this.services.showsBalances()) return
    const address = this.services.selectedAddress()
    if (!this.isValidAddress(address)) return // Another family's chain is selected.
    const balance = await this.getBalance(address).catch(() => undefined)
    await this.settle().catch(() => {}) // What has left the balance is no longer on its way.
    if (address !== this.services.selectedAddress()) return
    const { exactBalance, balanceAddress } = this.state
    const isNews = address !== balanceAddress || String(balance) !== exactBalance
    if (balance !== undefined && isNews) {
      const shown = fromSmallestUnit(balance, this.family.coinDecimals)
      this.updateState({ balance: shown, exactBalance: String(balance), balanceAddress: address }, true)
    }
    // Those of its tokens nobody reads.
    const areRead = balance !== undefined && !this.family.hasTokens
    this.services.balancesSettled({ chainId: this.chainId, address, areRead })
  }

  private async listReceived() {
    const to = this.services.selectedAddress()
    if (!this.isValidAddress(to) || !this.state.provider.rpcTarget) return
    const received = (await this.family.receivedBy?.(to, this.chainId)) ?? []
    const known = new Set(this.records.all.map(({ transactionHash }) => transactionHash))
    const added = received.filter(({ hash }) => !known.has(hash))
    if (!added.length) return
    const records = added.map(({ hash, from, amount, time }): TransactionMeta => ({
      id: crypto.randomUUID(),
      chainId: this.chainId,
      origin: '',
      status: TransactionStatus.confirmed,
      time,
      transaction: { from, to, value: fromSmallestUnit(amount, this.family.coinDecimals), symbol: this.state.provider.ticker },
      deviceConfirmedOn: '',
      verifiedOnBlockchain: true,
      transactionHash: hash,
    }))
    this.updateState({ transactions: [...this.records.all, ...records] })
  }

  async getBalance(address: string) {
    return (await this.node()).balanceOf(address)
  }

  override async leastBalance() {
    return (await (await this.node()).leastBalance?.()) ?? 0n
  }

  isValidAddress(address: string) {
    return this.family.isValidAddress(address)
  }

  async checkRpcHealth(rpcUrl: string) {
    try {
      const node = await this.family.nodeAt(rpcUrl)
      return !(await node.isHealthy())
    } catch {
      return true
    }
  }

  /** `value` is in whole coins. Fails when the amount or an address is none of this chain's. */
  protected async prepare(parameters: Record<string, any>) {
    this.read(parameters)
    return { transaction: { ...pick(parameters, FIELDS), value: String(parameters.value) } }
  }

  async approveTransaction({ id, transaction: approved }: TransactionMeta) {
    const { signer } = this // The wallet may be locked before it is this one's turn.
    await this.sending.run(async () => {
      const unapproved = this.records.find(id)
      if (unapproved?.status !== TransactionStatus.unapproved) return
      const asked = { ...unapproved.transaction, ...pick(approved, ['gasLimit', 'gasPrice']) }
      let signed
      try {
        signed = await this.sign(this.read(asked), signer)
        const { hash, expiry, uses } = signed
        const status = hash ? TransactionStatus.submitted : TransactionStatus.signed
        const rawTransaction = this.family.losesTransfers ? signed.wire : undefined
        this.records.change(id, { status, transactionHash: hash, rawTransaction, transaction: { ...asked, expiry, uses } })
        this.services.saveNow() // From here on the coins may leave, whether the node's answer arrives or this app is closed.
      } catch (error) {
        return this.refuse(id, error as Error)
      }
      const { hash, wire } = signed
      this.leaving = id
      try {
        const transactionHash = (await (await this.node()).send(wire)) ?? hash
        if (!hash) this.records.change(id, { status: TransactionStatus.submitted, transactionHash })
      } catch (error) {
        if (!hash || (error instanceof RpcError && !(await this.wasTaken(id)))) return this.refuse(id, error as Error)
      } finally {
        this.leaving = undefined
      }
      const submitted = this.records.find(id)
      if (submitted?.status === TransactionStatus.submitted) this.hub.emit(`${id}:finished`, submitted)
    })
  }

  /** What has been sent is for the chain to decide. */
  failTransaction({ id }: Pick<TransactionMeta, 'id'>, error: Error | string) {
    if (this.records.find(id)?.status === TransactionStatus.unapproved) this.fail(id, error, TransactionStatus.rejected)
  }

  private read({ from, to, value, coin, gasLimit, gasPrice, call }: Record<string, any>): Transfer {
    const addresses = call ? [from] : [from, to]
    if (!addresses.every((address) => this.isValidAddress(address))) throw new Error('This is no address of the chain.')
    if (call) this.family.checkCall?.(call, from)
    const decimals = coin ? this.state.tokens[coin]?.decimals : this.family.coinDecimals
    if (decimals === undefined) throw new Error('The wallet does not know this coin.')
    const amount = toSmallestUnit(String(value), decimals)
    if (amount < 0n) throw new RangeError('The amount is below zero.')
    return { from, to, amount, coin, gasLimit, gasPrice, call }
  }

  private async sign(transfer: Transfer, signer?: Signer) {
    if (signer?.getAddress() !== transfer.from) throw new Error('The selected account is not the sender.')
    for (let tries = 0; tries < 20; tries++) {
      const used = this.sent.flatMap(
        ({ transaction }): string[] => (transaction.from === transfer.from && transaction.uses) || [],
      )
      const node = await this.node()
      const signed = await node.sign(transfer, signer, used)
      // Two equal transfers signed in the same moment are one to the chain. A moment later they are two.
      if (!signed.hash || !this.records.all.some(({ transactionHash }) => transactionHash === signed.hash)) return signed
      await delay(200)
    }
    throw new Error('The chain stands still.')
  }

  /** On their way, and not decided. */
  private get sent() {
    return this.records.all.filter(({ status }) => status === TransactionStatus.submitted)
  }

  /** The same signed bytes, until a block has taken them or they have expired. */
  private async sendAgain() {
    const waiting = this.sent.filter(({ id, rawTransaction }) => rawTransaction && id !== this.leaving)
    if (!waiting.length) return
    const node = await this.node()
    await Promise.all(waiting.map(({ rawTransaction }) => node.send(rawTransaction!).catch(() => {})))
  }

  /** Whether a transfer is paid that a node has refused. Whoever believed the node would pay once more. */
  private async wasTaken(id: string) {
    await delay(DOUBT_MS)
    await this.settle().catch(() => {})
    return this.records.find(id)?.status !== TransactionStatus.submitted
  }

  /** Asks what has become of the transfers that were sent, also before a restart. */
  private async settle() {
    const { sent } = this
    if (!sent.length) return
    const asked = sent.map(({ transactionHash: hash = '', transaction: { from, expiry }, time }) => ({
      hash,
      from,
      expiry,
      time,
    }))
    const outcomes = await (await this.node()).outcomesOf(asked)
    sent.forEach(({ id, transaction }, i) => {
      const outcome = outcomes[i]
      if (!outcome || this.records.find(id)?.status !== TransactionStatus.submitted) return
      if ('error' in outcome) return this.fail(id, outcome.error)
      const { nonce, gasUsed } = outcome
      const status = TransactionStatus.confirmed
      const paid = { status, nonce, verifiedOnBlockchain: true, transaction: { ...transaction, gasUsed } }
      this.hub.emit(`${id}:confirmed`, this.records.change(id, paid))
    })
    if (outcomes.some(Boolean)) void this.updateBalances()
  }

  /** It was never sent: the user learns why. */
  private refuse(id: string, error: Error) {
    this.services.showTransactionError(whyNotSent(error))
    this.fail(id, whyNot(error, error.message))
  }

  private fail(id: string, error: Error | string, status: TransactionStatus = TransactionStatus.failed) {
    const message = typeof error === 'string' ? error : error.message
    this.services.reportError(new Error(`Transaction failed: ${message}`))
    const failed = this.records.change(id, { status, error: { message } })
    this.hub.emit(`${id}:confirmed`, failed)
  }
}
