import { mapValues } from 'es-toolkit'
import { evmChains, type EvmChainId, SOLANA } from './addresses.ts'

export type Call = { id?: unknown; method: string; params?: unknown[] }
export type Answer = { result?: unknown; error?: { code: number; message: string; data?: unknown } }

export type ChainNode = {
  ask: (call: Call) => Promise<Answer>
  /** Gives an address coins, tokens and an NFT. */
  give: (owner: string) => Promise<void>
  reset: () => Promise<void>
  stop: () => void
}

/** A chain whose node starts when it is first asked. What is to happen before that waits for it. */
class Chain {
  private node?: Promise<ChainNode>
  private owed = new Set<string>()
  private given = new Set<string>()
  private start: () => Promise<ChainNode>
  constructor(start: () => Promise<ChainNode>) {
    this.start = start
  }

  async ask(call: Call) {
    this.node ??= this.start()
    for (const owner of this.owed.difference(this.given)) {
      this.given.add(owner)
      this.next((node) => node.give(owner))
    }
    return (await this.node).ask(call)
  }

  give(owner: string) {
    this.owed.add(owner)
  }

  reset() {
    this.owed.clear()
    this.given.clear()
    this.next((node) => node.reset())
  }

  stop() {
    this.node?.then(
      (node) => node.stop(),
      () => {},
    )
  }

  /** Every later call waits for it. */
  private next(change: (node: ChainNode) => Promise<void>) {
    this.node = this.node?.then(async (node) => {
      await change(node).catch(console.error) // Later calls have nothing to do with it.
      return node
    })
  }
}

const startEvm = async (chainId: EvmChainId) => (await import('./evmNode.ts')).startEvmNode(chainId)

/** The nodes of all chains. */
export class Chains {
  private evm = mapValues(evmChains, (_, chainId) => new Chain(() => startEvm(chainId)))
  private solana = new Chain(async () => (await import('./solanaNode.ts')).startSolanaNode())
  private all = [...Object.values(this.evm), this.solana]

  async ask(chainId: string, call: Call): Promise<Answer> {
    const chain = chainId === String(SOLANA) ? this.solana : this.evm[Number(chainId) as EvmChainId]
    return chain?.ask(call) ?? { error: { code: -32000, message: `Chain ${chainId} has no node` } }
  }

  /** Coins, tokens and an NFT for an address, on every chain that it fits, once. They are there before the next answer of a node. */
  give(owner: string) {
    if (!owner.startsWith('0x')) return this.solana.give(owner)
    for (const chain of Object.values(this.evm)) chain.give(owner.toLowerCase())
  }

  reset() {
    for (const chain of this.all) chain.reset()
  }

  stop() {
    for (const chain of this.all) chain.stop()
  }
}
