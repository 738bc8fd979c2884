import type { KeyringMemState } from '@/data/engine/records'
import { Observable } from '@/lib/observable'

const OPEN_S = 300
/** After so many wrong passcodes none is taken for a while, and after as many again for a longer while. */
export const UNLOCK_ATTEMPT_LIMIT = 6
const LOCK_DOWN_STEP_S = 5 * 60

/** Answers that take longer or shorter tell times that differ by less. */
const CLOCK_TURNED_S = 60

const deviceTime = () => Math.floor(Date.now() / 1000)

/** How long the wallet stays open, and the lock-downs after wrong passcodes: on the server's clock, which the user cannot turn. */
export class UnlockWindow {
  readonly state: Observable<KeyringMemState>
  private askServer: () => Promise<number>
  private serverAheadS: number

  constructor(saved: Partial<KeyringMemState>, serverTime: () => Promise<number>) {
    const { numOfFailedAttempt = 0, enableTime = 0, serverAheadS = 0 } = saved
    const disableCounter = saved.disableCounter || 1
    const locked = { isUnlocked: false, lastVerificationTime: 0 }
    this.state = new Observable({ numOfFailedAttempt, enableTime, serverAheadS, disableCounter, ...locked })
    this.serverAheadS = serverAheadS
    this.askServer = serverTime
  }

  /** Nothing when the server's time cannot be had. */
  async isOpen() {
    if (!this.state.value.isUnlocked) return false
    const time = await this.serverTime()
    const { isUnlocked, lastVerificationTime } = this.state.value
    return time === undefined ? undefined : isUnlocked && time - lastVerificationTime < OPEN_S
  }

  /** From the server's time on, which the caller has asked for. */
  open(time: number) {
    const noFailures = { numOfFailedAttempt: 0, disableCounter: 0, enableTime: 0 }
    this.state.update({ ...noFailures, isUnlocked: true, lastVerificationTime: time, serverAheadS: this.serverAheadS })
  }

  close() {
    this.state.update({ isUnlocked: false, lastVerificationTime: 0 })
  }

  /** Counts a wrong passcode at once, so that neither a silent server nor a quick restart gives another try for nothing. */
  async countFailure() {
    const { numOfFailedAttempt: failures, disableCounter: step } = this.state.value
    const lockDownS = (step || 1) * LOCK_DOWN_STEP_S
    this.state.update({
      numOfFailedAttempt: failures + 1,
      disableCounter: failures % UNLOCK_ATTEMPT_LIMIT === 0 ? step + 1 : step,
      enableTime: this.estimatedTime() + lockDownS,
    })
    const time = await this.serverTime()
    const isLast = this.state.value.numOfFailedAttempt === failures + 1
    if (time !== undefined && isLast) this.state.update({ enableTime: time + lockDownS, serverAheadS: this.serverAheadS })
  }

  /** For how many seconds no passcode is taken. */
  get lockDownS() {
    const { numOfFailedAttempt, enableTime } = this.state.value
    const isLockedDown = numOfFailedAttempt > 0 && numOfFailedAttempt % UNLOCK_ATTEMPT_LIMIT === 0
    return isLockedDown ? Math.max(0, enableTime - this.estimatedTime()) : 0
  }

  /** Nothing when the server cannot be reached. */
  async serverTime() {
    const time = await this.askServer().catch(() => undefined)
    if (time !== undefined) this.serverAheadS = time - deviceTime()
    const { serverAheadS } = this
    if (Math.abs(serverAheadS - this.state.value.serverAheadS) > CLOCK_TURNED_S) this.state.update({ serverAheadS })
    return time
  }

  /** The server's time by the device's clock. */
  private estimatedTime() {
    return deviceTime() + this.serverAheadS
  }
}
