import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { KeyringMemState } from '@/data/engine/records'
import { UnlockWindow } from './unlockWindow'

const AHEAD_S = 1000
let now: number // Unix seconds by the device's clock.
const serverTime = async () => now + AHEAD_S
const offline = () => Promise.reject(new Error('offline'))
const pass = (seconds: number) => void vi.setSystemTime((now += seconds) * 1000)

const onExpired = vi.fn()
afterEach(() => void vi.useRealTimers())
beforeEach(() => {
  onExpired.mockReset()
  vi.useFakeTimers({ toFake: ['Date', 'setTimeout', 'clearTimeout'] })
  now = 1_700_000_000
  pass(0)
})

async function fail(window: UnlockWindow, times: number) {
  for (let time = 0; time < times; time++) window.countFailure((await window.serverTime())!)
}

test("the wallet stays unlocked for five minutes by the server's clock", async () => {
  const server = vi.fn(serverTime)
  const window = new UnlockWindow({}, server, () => window.close())
  window.open(await serverTime())
  pass(299)
  expect(await window.isOpen()).toBe(true)
  server.mockImplementationOnce(offline)
  expect(await window.isOpen()).toBeUndefined()
  pass(1)
  expect(await window.isOpen()).toBe(false)
  expect(window.state.value.isUnlocked).toBe(false)
})

test('a wrong server time at the unlock does not keep the wallet unlocked', async () => {
  const window = new UnlockWindow({}, serverTime, () => window.close())
  window.open((await serverTime()) + 86_400)
  expect(await window.isOpen()).toBe(false)
})

test.each<{ rule: string; happens: (window: UnlockWindow) => void; isOver: boolean }>([
  { rule: 'a timer locks the wallet after five minutes', happens: () => vi.advanceTimersByTime(300_000), isOver: true },
  { rule: 'the timer does not lock it earlier', happens: () => vi.advanceTimersByTime(299_999), isOver: false },
  {
    rule: 'each unlock restarts the timer',
    happens(window) {
      vi.advanceTimersByTime(200_000)
      window.open(0)
      vi.advanceTimersByTime(200_000)
    },
    isOver: false,
  },
  {
    rule: 'an app that returns after five minutes locks it, although its timers were paused',
    happens(window) {
      pass(300)
      window.check()
    },
    isOver: true,
  },
  {
    rule: 'an app that returns earlier does not lock it',
    happens(window) {
      pass(299)
      window.check()
    },
    isOver: false,
  },
  {
    rule: 'setting the clock back in the meantime locks it',
    happens(window) {
      pass(-1)
      window.check()
    },
    isOver: true,
  },
])('without the server, $rule', ({ happens, isOver }) => {
  const window = new UnlockWindow({}, offline, onExpired)
  window.open(0)
  happens(window)
  expect(onExpired).toHaveBeenCalledTimes(isOver ? 1 : 0)
})

test('every sixth wrong passcode starts a lock-down, five minutes longer each time', async () => {
  const window = new UnlockWindow({}, serverTime, onExpired)
  window.open(await serverTime())
  for (const minutes of [5, 10, 15]) {
    await fail(window, 5)
    expect(window.lockDownS).toBe(0)
    await fail(window, 1)
    expect(window.lockDownS).toBe(minutes * 60)
    pass(minutes * 60)
    expect(window.lockDownS).toBe(0)
  }
  window.open(await serverTime())
  expect(window.state.value).toMatchObject({ numOfFailedAttempt: 0, disableCounter: 0, enableTime: 0 })
})

test('a wrong server time at the start of a lock-down does not make it longer', async () => {
  const server = vi.fn(serverTime)
  const window = new UnlockWindow({}, server, onExpired)
  window.open(await serverTime())
  await fail(window, 5)
  server.mockImplementationOnce(async () => 1000 * now) // Milliseconds instead of seconds.
  await fail(window, 1)
  for (const each of [new UnlockWindow(window.state.value, server, onExpired), window]) {
    await each.serverTime()
    expect(each.lockDownS).toBe(300)
    pass(299)
    expect(each.lockDownS).toBe(1)
  }
})

test('a damaged saved state locks the wallet down for a day at most', () => {
  const damaged = { numOfFailedAttempt: 6, disableCounter: 1e9, enableTime: 1e15 }
  expect(new UnlockWindow(damaged, offline, onExpired).lockDownS).toBe(24 * 60 * 60)
})

test('a restart does not reset the count of wrong passcodes', async () => {
  let saved: Partial<KeyringMemState> = {}
  for (let attempt = 0; attempt < 6; attempt++) {
    const window = new UnlockWindow(saved, serverTime, onExpired)
    await fail(window, 1)
    saved = window.state.value
  }
  expect(new UnlockWindow(saved, offline, onExpired).lockDownS).toBeGreaterThanOrEqual(300)
})

test('without the server, its time is estimated from its last answer', async () => {
  const window = new UnlockWindow({}, serverTime, onExpired)
  await fail(window, 6)
  const { lockDownS } = window
  const restarted = new UnlockWindow(window.state.value, offline, onExpired)
  expect(restarted.lockDownS).toBe(lockDownS)
})
