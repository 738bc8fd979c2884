import { omit } from 'es-toolkit'
import type { KeyringState } from '@/data/engine/records'
import type { Emitter } from '@/lib/emitter'
import { Lock } from '@/lib/lock'
import { Observable } from '@/lib/observable'
import { EKeyringType } from '@/config/domain'
import { type Account, isSingleChain, type VaultRecord } from './account'
import { firstChainId } from './defaultChains'
import { divideVault, idToOpen, readRecord, resealVault, sealRecord, type Vault } from './vault'

export const DUPLICATED_KEY_ERROR = "The account you're are trying to import is a duplicate"

export type KeyringEvents = {
  /** Also for an account that the app itself has made: `isImported` tells. */
  importAccount: { accountId: string; isImported: boolean }
  removeAccount: { accountId: string }
  chainSwitched: { chainId: number; address: string }
  /** The user has a passcode of their own. */
  passcodeChanged: undefined
  unlock: undefined
  lock: undefined
}

type Services = {
  events: Emitter<KeyringEvents>
  openAccount: (record: VaultRecord) => Promise<Account>
  /** The chain that an account was last used on. */
  lastChainOf: (accountId: string) => number | undefined
}

/**
 * The accounts in the vault, and which of them is selected. While the vault is open, its passcode is held and accounts are
 * opened as they are needed. Each change is one new state, told of in the same turn: an account is there whole, or not at all.
 */
export class AccountList {
  readonly state: Observable<KeyringState>
  private services: Services
  private passcode?: string
  private opened = new Map<string, Account>()
  /** Changes follow one another: none may write back a vault that another has changed meanwhile. */
  private changes = new Lock()

  constructor(saved: KeyringState, services: Services) {
    this.state = new Observable(saved)
    this.services = services
  }

  /** Nothing while the vault is closed. */
  get heldPasscode() {
    return this.passcode
  }
  get selected() {
    return this.opened.get(this.state.value.selectedAccountId ?? '')
  }
  /** Those that were needed since the vault was opened. */
  get openAccounts() {
    return Array.from(this.opened.values())
  }
  get ids() {
    return Object.keys(this.vault)
  }

  /** Opens the vault, and in it the selected account. Fails with "Wrong password!". */
  open(passcode: string) {
    return this.changes.run(() => this.openNow(passcode))
  }

  close() {
    this.passcode = undefined
    this.opened.clear()
  }

  /** Makes the vault with a first account. A vault that is there, because a start was cut short after this, is opened. */
  create(passcode: string, makeRecord: () => VaultRecord) {
    return this.changes.run(async () => {
      if (typeof this.state.value.vault === 'string' || this.ids.length) return this.openNow(passcode)
      const account = await this.services.openAccount(makeRecord())
      const entry = await sealRecord(passcode, account.record)
      this.passcode = passcode
      this.put(account, entry)
    })
  }

  /** Puts an account into the vault and selects it. */
  add(account: Account, isImported: boolean) {
    return this.changes.run(async () => {
      if (this.ids.includes(account.id)) throw new Error(DUPLICATED_KEY_ERROR)
      this.put(account, await sealRecord(this.requirePasscode(), account.record))
      this.services.events.emit('importAccount', { accountId: account.id, isImported })
    })
  }

  /** Removing the selected account selects the first of the others; the last one stays. */
  remove(accountId: string) {
    return this.changes.run(async () => {
      const vault = omit(this.vault, [accountId])
      const [next] = Object.keys(vault)
      if (!next) throw new Error('The last account cannot be removed.')
      this.requirePasscode()
      const isSelected = accountId === this.state.value.selectedAccountId
      const selection = isSelected ? this.selectionOf(await this.openedAccount(next)) : {}
      this.opened.delete(accountId)
      this.state.update({ vault, ...selection })
      this.services.events.emit('removeAccount', { accountId })
    })
  }

  select(accountId: string) {
    return this.changes.run(async () => {
      if (accountId === this.state.value.selectedAccountId) return
      this.state.update(this.selectionOf(await this.openedAccount(accountId)))
    })
  }

  /** Selects another chain for the selected account. */
  selectChain(account: Account, chainId: number) {
    this.state.update(this.selectionOf(account, chainId))
  }

  changePasscode(next: string, current: string) {
    return this.changes.run(async () => {
      const { vault } = this.state.value
      const entries = typeof vault === 'string' ? await divideVault(current, vault) : this.vault
      this.state.update({ vault: await resealVault(entries, current, next) })
      if (this.passcode) this.passcode = next
      this.services.events.emit('passcodeChanged', undefined)
    })
  }

  private get vault(): Vault {
    const { vault } = this.state.value
    return typeof vault === 'object' ? vault : {}
  }

  private requirePasscode() {
    if (!this.passcode) throw new Error('Unlock keyring, please!')
    return this.passcode
  }

  private async openNow(passcode: string) {
    if (passcode === this.passcode && this.selected) return
    const { vault, selectedAccountId } = this.state.value
    if (typeof vault === 'string') this.state.update({ vault: await divideVault(passcode, vault) })
    const id = idToOpen(this.vault, selectedAccountId)
    if (!id) throw new Error('Cannot unlock without a previous vault.')
    const account = await this.services.openAccount(await readRecord(passcode, this.vault[id]!))
    this.passcode = passcode
    this.opened = new Map([[id, account]])
    if (id !== selectedAccountId) this.state.update(this.selectionOf(account))
  }

  private async openedAccount(accountId: string) {
    const passcode = this.requirePasscode()
    const entry = this.vault[accountId]
    if (!entry) throw new Error(`Not found accountId:"${accountId}"`)
    const account = this.opened.get(accountId) ?? (await this.services.openAccount(await readRecord(passcode, entry)))
    this.hold(account)
    return account
  }

  /** Unless the vault was closed while the account was made. */
  private hold(account: Account) {
    if (this.passcode) this.opened.set(account.id, account)
  }

  private put(account: Account, entry: string) {
    this.hold(account)
    this.state.update({ vault: { ...this.vault, [account.id]: entry }, ...this.selectionOf(account) })
  }

  private selectionOf(account: Account, chainId = this.chainOf(account)) {
    const wallet = account.walletOn(chainId)
    return {
      selectedAccountId: account.id,
      selectedKeyringType: isSingleChain(account) ? EKeyringType.SINGLE_CHAIN : EKeyringType.MULTI_CHAIN,
      selectedChainId: chainId,
      selectedChainType: wallet.chainType,
      selectedAddress: wallet.getAddress(),
    }
  }

  private chainOf({ id, record }: Account) {
    return 'chainId' in record.data ? record.data.chainId : (this.services.lastChainOf(id) ?? firstChainId)
  }
}
