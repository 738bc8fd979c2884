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

/** A chain whose node starts with the first call. Until then, addresses that get coins are only remembered. */
class Chain {
  private node?: Promise<ChainNode>
  /** Addresses that should have coins, tokens and an NFT. */
  private owners = new Set<string>()
  /** The `owners` that have received their coins, tokens and NFT. */
  private given = new Set<string>()
  private start: () => Promise<ChainNode>
  constructor(start: () => Promise<ChainNode>) {
    this.start = start
  }

  async ask(call: Call) {
    this.node ??= this.start()
    for (const owner of this.owners.difference(this.given)) {
      this.given.add(owner)
      this.change((node) => node.give(owner))
    }
    return (await this.node).ask(call)
  }

  give(owner: string) {
    this.owners.add(owner)
  }

  reset() {
    this.owners.clear()
    this.given.clear()
    this.change((node) => node.reset())
  }

  stop() {
    this.node?.then(
      (node) => node.stop(),
      () => {},
    )
  }

  /** Changes the chain's state. Later calls wait until that is done. */
  private change(work: (node: ChainNode) => Promise<void>) {
    this.node = this.node?.then(async (node) => {
      await work(node).catch(console.error) // A failed change must not make all later calls fail.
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

  /** Gives an address coins, tokens and an NFT, once, on every chain where it is valid. Later calls to the nodes already see them. */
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
