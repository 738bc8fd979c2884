import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { KeyringMemState } from '@/data/engine/records'
import { UnlockWindow } from './unlockWindow'

const AHEAD_S = 1000
let now: number // by the device's clock
const serverTime = async () => now + AHEAD_S
const offline = () => Promise.reject(new Error('offline'))
const pass = (seconds: number) => void vi.setSystemTime((now += seconds) * 1000)

afterEach(() => void vi.useRealTimers())
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'] })
  now = 1_700_000_000
  pass(0)
})

async function fail(window: UnlockWindow, times: number) {
  for (let time = 0; time < times; time++) await window.countFailure()
}

test('the wallet stays open for five minutes of the server', async () => {
  const server = vi.fn(serverTime)
  const window = new UnlockWindow({}, server)
  window.open(await serverTime())
  pass(299)
  expect(await window.isOpen()).toBe(true)
  server.mockImplementationOnce(offline)
  expect(await window.isOpen()).toBeUndefined()
  pass(1)
  expect(await window.isOpen()).toBe(false)
})

test.each([
  { rule: 'with the server', server: serverTime },
  { rule: 'without it', server: offline },
])('each six wrong passcodes lock down, for five minutes longer each time, $rule', async ({ server }) => {
  const window = new UnlockWindow({}, server)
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

test('a wrong passcode counts before the server has answered, and after a restart', async () => {
  let saved: Partial<KeyringMemState> = {}
  for (let attempt = 0; attempt < 6; attempt++) {
    const window = new UnlockWindow(saved, () => new Promise(() => {}))
    void window.countFailure()
    saved = window.state.value
  }
  expect(new UnlockWindow(saved, offline).lockDownS).toBeGreaterThanOrEqual(300)
})

test('without the server, its clock goes on as it was last seen', async () => {
  const server = vi.fn(serverTime)
  const window = new UnlockWindow({}, server)
  await fail(window, 6)
  const { lockDownS } = window
  const restarted = new UnlockWindow(window.state.value, offline)
  expect(restarted.lockDownS).toBe(lockDownS)
})
