import { EChainType } from '@/config/domain'
import { toLowerCaseEquals } from '@/lib/address'
import type { ChainController } from '@/wallet/chains/ChainController'
import { chainTypeOf } from '@/wallet/defaultChains'
import type { Keyring } from '@/wallet/keyring'
import { chainIdOf, nameOf } from './chains'
import { type Message, messageReaders } from './messages'
import { Refusal } from './Questions'

/** Who asks, in the site's own words. */
export type Site = { url: string; icon?: string }

/** How the user is asked. Each ends with the answer; a question that its signal closes was refused. */
export type Asking = {
  connect: (site: Site, signal: AbortSignal) => Promise<boolean>
  switchChain: (site: Site, chainId: number, signal: AbortSignal) => Promise<boolean>
  sign: (site: Site, message: Message, signal: AbortSignal) => Promise<boolean>
}

export type RequestWorld = {
  keyring: Pick<Keyring<ChainController>, 'accounts' | 'sign'>
  ask: Asking
  /** Lets the user open the wallet, if it is closed. Says whether it is open now. */
  open: () => Promise<boolean>
  /** Says whether the chain is selected now. Tells the user when it could not be. */
  switchChain: (chainId: number) => Promise<boolean>
  /** Whether the wallet has a node for the chain. */
  hasChain: (chainId: number) => boolean
}

/** A request, and the chain that it is for. */
type Asked = { chainId: number; method: string; params: any; site: Site; signal: AbortSignal }

export class Unsupported extends Error {}

/**
 * Puts dapps' requests to the user. Each ends when the user has answered, with what then brings the result; or it fails, as a
 * `Refusal` or with the text that the dapp is to hear.
 */
export class Requests {
  private world: RequestWorld

  constructor(world: RequestWorld) {
    this.world = world
  }

  async put(
    chain: string,
    { method, params }: { method: string; params: any },
    site: Site,
    signal: AbortSignal,
  ): Promise<() => Promise<unknown>> {
    const chainId = chainIdOf(chain)
    const isMessage = Object.hasOwn(messageReaders, method)
    if (!isMessage && method !== 'wallet_switchEthereumChain') throw new Unsupported()
    if (!chainId) throw new Error('The wallet does not know this chain.')
    await this.open(signal)
    const asked = { chainId, method, params, site, signal }
    return isMessage ? this.putMessage(asked) : this.putSwitch(asked)
  }

  private async putMessage({ chainId, method, params, site, signal }: Asked) {
    const { keyring, ask } = this.world
    const address = keyring.accounts.selected!.walletOn(chainId).getAddress()
    const message = await messageReaders[method]!(params, address)
    const isFor = (other?: string) => toLowerCaseEquals(other, address)
    if (message.from && !isFor(message.from)) throw new Error('The message is for another account.')
    const isThere = await this.reach(chainId, site, signal)
    // The chains of a family share their addresses: there the message may be signed on any of them.
    if (!isThere && chainTypeOf(chainId) !== this.selected.selectedChainType) throw new Refusal()
    if (!(await ask.sign(site, message, signal))) throw new Refusal()

    await this.open(signal) // It may have closed meanwhile.
    if (!isFor(this.selected.selectedAddress)) throw new Error('The message is for another account.')
    const signature = await keyring.sign(message.signed)
    return async () => (chainTypeOf(chainId) === EChainType.SOLANA ? { signature } : signature)
  }

  /** Asks also for the chain that is selected already. */
  private async putSwitch({ params, site, signal }: Asked) {
    const chainId = Number(params?.[0]?.chainId)
    if (!nameOf(chainId) || !this.world.hasChain(chainId)) throw new Error('The wallet does not know this chain.')
    if (!(await this.switchTo(chainId, site, signal))) throw new Refusal()
    return async () => chainId
  }

  /** Says whether the chain is selected now. */
  async reach(chainId: number, site: Site, signal: AbortSignal) {
    return this.selected.selectedChainId === chainId || this.switchTo(chainId, site, signal)
  }

  /** A closed wallet knows no addresses. The user who leaves its lock screen has refused. */
  private async open(signal: AbortSignal) {
    if (!(await this.world.open()) || signal.aborted) throw new Refusal()
  }

  private async switchTo(chainId: number, site: Site, signal: AbortSignal) {
    await this.open(signal)
    return (await this.world.ask.switchChain(site, chainId, signal)) && this.world.switchChain(chainId)
  }

  private get selected() {
    return this.world.keyring.accounts.state.value
  }
}
