import type { Keyring } from './keyring'
import { isPasscodeReleasable, readPasscode } from './passcodeKeychain'
import { WrongPassword } from './vault'

type LockScreen = {
  /** Offers no way back. */
  preventBack?: boolean
  /** The orientation to return to. */
  wasLandscape?: boolean
}
type How = LockScreen & {
  /** Asks also while the wallet is open: for what shows secrets or removes accounts. */
  afresh?: boolean
  /** Neither face nor finger will do. */
  forceLockScreen?: boolean
  /** Nothing covers the screen meanwhile. */
  isQuiet?: boolean
  /** Runs first when the user has to be asked, such as closing the sheet that is open. */
  beforeVerify?: () => void
}

export type OwnershipWorld = {
  /** The passcode of a wallet whose user has set none; nothing as soon as there is one. */
  builtInPasscode: () => string | undefined
  /** Opens the lock screen, which unlocks the wallet itself. Ends with the passcode, or with nothing when the user has left. */
  askPasscode: (screen: LockScreen) => Promise<string | undefined>
  setBusy: (isBusy: boolean) => void
}

/** Lets something happen once the user has proved to own the wallet. */
export class OwnershipGate {
  private keyring: Pick<Keyring, 'isUnlocked' | 'submitPassword' | 'accounts' | 'events'>
  private world: OwnershipWorld
  private isVerifying = false

  constructor(keyring: OwnershipGate['keyring'], world: OwnershipWorld) {
    this.keyring = keyring
    this.world = world
  }

  /**
   * Says whether the operation ran: not when the user leaves the lock screen, nor while another check is under way. Fails as the
   * operation does, which is never run twice, and as `NoServerTime`.
   */
  async run(operation: (passcode: string) => unknown, how: How = {}) {
    const passcode = (!how.afresh && (await this.openPasscode())) || (await this.verify(how))
    if (!passcode) return false
    await operation(passcode)
    return true
  }

  private async openPasscode() {
    return (await this.keyring.isUnlocked()) ? this.keyring.accounts.heldPasscode : undefined
  }

  private async verify(how: How) {
    if (this.isVerifying) return undefined
    this.isVerifying = true
    try {
      how.beforeVerify?.()
      return (await this.openSilently(how)) || (await this.openByLockScreen(how))
    } finally {
      this.isVerifying = false
    }
  }

  private async openSilently(how: How) {
    const builtIn = this.world.builtInPasscode()
    try {
      if (builtIn) return await this.unlock(builtIn, how)
      if (how.forceLockScreen || !(await isPasscodeReleasable())) return undefined
      const released = await readPasscode()
      return released && (await this.unlock(released, how))
    } catch (failure) {
      // Without a passcode of their own, users could not get past the lock screen.
      if (builtIn && !(failure instanceof WrongPassword)) throw failure
      return undefined
    }
  }

  private async openByLockScreen({ forceLockScreen, preventBack = forceLockScreen, wasLandscape }: How) {
    const passcode = await this.world.askPasscode({ preventBack, wasLandscape })
    // The app may have been killed after the vault had got its new passcode and before this was noted.
    if (passcode && this.world.builtInPasscode()) this.keyring.events.emit('passcodeChanged', undefined)
    return passcode
  }

  private async unlock(passcode: string, { isQuiet }: How) {
    if (!isQuiet) this.world.setBusy(true)
    try {
      await this.keyring.submitPassword(passcode)
      return passcode
    } finally {
      if (!isQuiet) this.world.setBusy(false)
    }
  }
}
