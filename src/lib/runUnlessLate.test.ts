import { expect, test, vi } from 'vitest'
import { runUnlessLate } from './runUnlessLate'

test('work that came due while the phone was asleep is skipped', () => {
  vi.useFakeTimers()
  const [restart, leave] = [vi.fn(), vi.fn()]
  runUnlessLate(10_000, restart)
  vi.advanceTimersByTime(10_000)
  expect(restart).toHaveBeenCalledOnce()

  runUnlessLate(1000, leave)
  vi.setSystemTime(Date.now() + 60_000)
  vi.advanceTimersByTime(1000)
  expect(leave).not.toHaveBeenCalled()
  vi.useRealTimers()
})
