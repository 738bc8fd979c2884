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
  keyring: Pick<Keyring<ChainController>, 'accounts' | 'switchChain' | 'sign'>
  ask: Asking
  /** Lets the owner do something, who may have to open the wallet first. Says whether it ran. */
  asOwner: (operation: () => unknown) => Promise<boolean>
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
    const { keyring, ask, asOwner } = this.world
    const address = keyring.accounts.selected!.walletOn(chainId).getAddress()
    const message = await messageReaders[method]!(params, address)
    const isOwn = (other?: string) => toLowerCaseEquals(other, address)
    if (message.from && !isOwn(message.from)) throw new Error('The message is for another account.')
    const isThere = await this.reach(chainId, site, signal)
    // The chains of a family share their addresses: there the message may be signed on any of them.
    if (!isThere && chainTypeOf(chainId) !== this.selected.selectedChainType) throw new Refusal()
    if (!(await ask.sign(site, message, signal))) throw new Refusal()

    let signature = ''
    const hasSigned = await asOwner(async () => {
      if (!isOwn(this.selected.selectedAddress)) throw new Error('The message is for another account.')
      signature = await keyring.sign(message.signed)
    })
    if (!hasSigned) throw new Refusal()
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
    if (!(await this.world.asOwner(() => {})) || signal.aborted) throw new Refusal()
  }

  private async switchTo(chainId: number, site: Site, signal: AbortSignal) {
    const { keyring, ask, asOwner } = this.world
    await this.open(signal)
    let hasSwitched = false
    if (await ask.switchChain(site, chainId, signal))
      await asOwner(async () => (hasSwitched = await keyring.switchChain(chainId)))
    return hasSwitched
  }

  private get selected() {
    return this.world.keyring.accounts.state.value
  }
}
