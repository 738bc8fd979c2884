import type { KeyringMemState, KeyringState } from '@/data/engine/records'
import { Emitter } from '@/lib/emitter'
import { Lock } from '@/lib/lock'
import { type Account, accountOpener, type ImportedSecret, isSingleChain, newRecord, recordOf, type VaultRecord } from './account'
import { AccountList, type AccountServices, DUPLICATED_KEY_ERROR, type KeyringEvents } from './accountList'
import type { AccountController, AccountFamilies, EEthSignVersion, BackEnd } from './contract'
import { chainTypeOf, firstChainId } from './defaultChains'
import { proveAddress } from './signIn'
import { UnlockWindow } from './unlockWindow'
import { WrongPassword } from './vault'

/**
 * The wallet stays closed without the server's time, on which its opening is measured. Whether the passcode was right is then
 * not told: whoever blocks the server and turns the phone's clock could guess as fast as the phone computes.
 */
export class NoServerTime extends Error {
  override name = 'NoServerTime'
}

/** Too many wrong passcodes were typed. Not even the right one opens the wallet now. */
export class LockedDown extends Error {
  override name = 'LockedDown'
}

export type KeyringServices<Controller extends AccountController> = Pick<
  BackEnd,
  'serverTime' | 'linkChain' | 'linkedAccounts'
> & {
  families: AccountFamilies<Controller>
  /** The chain that an account was last used on. */
  lastChainOf: (accountId: string) => number | undefined
  /** Whether an address is known to be one of the account's, which may be closed. */
  hasAddress: (accountId: string, chainId: number, address: string) => boolean
  saveAccounts: AccountServices['save']
  /**
   * Saves the count of wrong passcodes. On a full phone it is kept in memory only, until the app ends: the owner must get in there, too.
   */
  saveLock: (state: KeyringMemState) => void
  reportError: (error: unknown) => void
}

/** The user's accounts behind one passcode: whether they are open, which is selected, and what is signed with it. */
export class Keyring<Controller extends AccountController = AccountController> {
  readonly events: Emitter<KeyringEvents>
  readonly accounts: AccountList
  readonly window: UnlockWindow
  private services: KeyringServices<Controller>
  private openAccount: (record: VaultRecord) => Promise<Account>
  private bound = new Set<Controller>()
  private guesses = new Lock()

  constructor(saved: KeyringState, savedWindow: Partial<KeyringMemState>, services: KeyringServices<Controller>) {
    this.services = services
    this.events = new Emitter(services.reportError)
    this.openAccount = accountOpener(services.families)
    this.accounts = new AccountList(saved, {
      events: this.events,
      openAccount: this.openAccount,
      lastChainOf: services.lastChainOf,
      save: services.saveAccounts,
    })
    this.window = new UnlockWindow(savedWindow, services.serverTime, () => this.setLocked())
  }

  /** The controller of the selected chain, which from now on acts for the selected account; nothing while that is closed. */
  getSelectedChainController() {
    const account = this.accounts.selected
    const chainId = this.accounts.state.value.selectedChainId
    if (!account || !chainId) return undefined
    const controller = this.services.families[chainTypeOf(chainId)]?.controllerOf(chainId)
    if (!controller) return undefined
    controller.bindSigner(account.walletOn(chainId))
    this.bound.add(controller)
    return controller
  }

  /** Nothing when the server's time cannot be had: whoever asks then takes the wallet for locked. */
  isUnlocked() {
    return this.window.isOpen()
  }

  /** From now on nothing is signed, also not by a controller that a screen still holds. What has been confirmed still goes out. */
  setLocked() {
    this.accounts.close()
    this.window.close()
    for (const controller of this.bound) controller.bindSigner(undefined)
    this.bound.clear()
    this.events.emit('lock', undefined)
  }

  /**
   * Opens the wallet. Fails with "Wrong password!", or as `NoServerTime`; where somebody has typed the passcode, who may be
   * guessing, it counts towards the next lock-down, and fails as `LockedDown` while one lasts.
   */
  submitPassword(passcode: string, { isTyped = false } = {}) {
    const open = () => this.openBy(passcode, isTyped)
    return isTyped ? this.guesses.run(open) : open() // Of two guesses at once neither would know of the other when it is admitted.
  }

  private async openBy(passcode: string, isTyped: boolean) {
    const admission = this.admit(isTyped)
    const open = () => this.accounts.open(passcode, admission)
    try {
      // Both at once: the server takes a while to answer, and so does the passcode to check.
      await Promise.all([admission, open()])
    } catch (failure) {
      if (isTyped && failure instanceof WrongPassword) this.window.countFailure(await admission)
      throw failure
    }
    if (!this.accounts.heldPasscode) await open() // The last opening ran out just now, and closed the accounts.
    this.window.open(await admission)
    this.events.emit('unlock', undefined)
  }

  /** Makes the first account. Without the server's time the wallet then is there, and locked. */
  async createNewVaultAndKeychain(passcode: string) {
    await this.accounts.create(passcode, newRecord)
    try {
      await this.submitPassword(passcode)
    } catch (failure) {
      if (!(failure instanceof NoServerTime)) throw failure
      this.setLocked()
    }
  }

  /** Adds an account of twelve new words and selects it. */
  async addNewAccount() {
    if (!(await this.isUnlocked())) throw new Error('Unlock keyring, please!')
    await this.accounts.add(await this.openAccount(newRecord()), false)
  }

  /**
   * Adds an account from outside and selects it. When the back end already knows accounts for the phrase, these are the answer
   * and nothing is imported.
   */
  async importAccount(imported: ImportedSecret) {
    if (!this.accounts.heldPasscode) throw new Error('Unlock keyring, please!')
    const account = await this.openAccount(recordOf(imported))
    if (await this.isKnown(account)) throw new Error(DUPLICATED_KEY_ERROR)
    if (!isSingleChain(account)) {
      const address = account.walletOn(firstChainId).getAddress()
      const linked = await this.services.linkedAccounts([address]).catch(() => undefined)
      if (linked?.length) return linked
    }
    await this.accounts.add(account, true)
    return undefined
  }

  removeAccount(accountId: string) {
    return this.accounts.remove(accountId)
  }

  /** Selects an account on the chain that it was last used on. */
  async changeActiveAccount(accountId: string) {
    if (!(await this.isUnlocked())) throw new Error('Unlock keyring please....')
    await this.accounts.select(accountId)
  }

  /** Selects another chain once the back end knows the address there. Says whether it did. */
  async switchChain(chainId: number) {
    const account = this.requireSelected()
    if (isSingleChain(account)) throw new Error('Only support for MultiChainAccount!')
    if (chainId === this.accounts.state.value.selectedChainId) return true
    const isLinked = await this.services.linkChain(await proveAddress(account, chainId))
    if (!isLinked) this.services.reportError(new Error('Unable to link access token!'))
    // The user may have gone on to another account meanwhile.
    if (!isLinked || account.id !== this.accounts.state.value.selectedAccountId) return false
    this.accounts.selectChain(account, chainId)
    this.events.emit('chainSwitched', { chainId, address: account.walletOn(chainId).getAddress() })
    return true
  }

  /** Puts all accounts under a new passcode. If that fails, all are still under the current one. */
  changePassCode(next: string, current: string) {
    return this.accounts.changePasscode(next, current)
  }

  async exportMnemonic(passcode: string) {
    const { data } = (await this.requireOwner(passcode)).record
    if (!('mnemonic' in data)) throw new Error('Cannot get mnemonic of single chain account!')
    return data.mnemonic
  }

  /** For the selected chain, unless another is given. */
  async exportPrivateKey(passcode: string, chainId = this.requireChain()) {
    return (await this.requireOwner(passcode)).walletOn(chainId).exportPrivateKey()
  }

  /** Signs with the selected account's key for the selected chain, unless another chain is given. */
  async sign({ data, version, chainId = this.requireChain() }: { data: unknown; version?: EEthSignVersion; chainId?: number }) {
    return this.requireSelected().walletOn(chainId).sign({ data, version })
  }

  /** Proves to the back end that the selected address is the user's. */
  async proveAddress() {
    return proveAddress(this.requireSelected(), this.requireChain())
  }

  /**
   * Gives the server's time, by which a lock-down ends. What somebody has typed counts as wrong until it has proved right: he may end
   * the app at any moment.
   */
  private async admit(isTyped: boolean) {
    const time = await this.window.serverTime()
    if (time === undefined) throw new NoServerTime()
    if (isTyped && this.window.lockDownS) throw new LockedDown()
    if (isTyped) this.services.saveLock(this.window.afterFailure(time))
    return time
  }

  /** Whether the vault has the account already, or a phrase that holds its key. */
  private async isKnown(account: Account) {
    const { ids, openAccounts } = this.accounts
    if (!('chainId' in account.record.data)) return this.accounts.hasAny([account.id])
    const { chainId } = account.record.data
    const address = account.walletOn(chainId).getAddress()
    const holders = ids.filter((id) => id === account.id || this.services.hasAddress(id, chainId, address))
    const isHeld = openAccounts.some((each) => !isSingleChain(each) && each.walletOn(chainId).getAddress() === address)
    return isHeld || this.accounts.hasAny(holders)
  }

  private requireSelected() {
    if (!this.accounts.state.value.selectedAccountId) throw new Error('No accounts have been selected!')
    if (!this.accounts.selected) throw new Error('Unlock keyring, please!')
    return this.accounts.selected
  }

  private requireChain() {
    const { selectedChainId } = this.accounts.state.value
    if (!selectedChainId) throw new Error('No chains have been selected!')
    return selectedChainId
  }

  /** Secrets leave the wallet only while it is open, and only with the passcode. */
  private async requireOwner(passcode: string) {
    if (!(await this.isUnlocked())) throw new Error('Unlock keyring, please!')
    if (passcode !== this.accounts.heldPasscode) throw new WrongPassword()
    return this.requireSelected()
  }
}
