import { expect, test, vi } from 'vitest'
import { punctually } from './punctually'

test('what an app on a sleeping phone has missed is not done when its user comes back', () => {
  vi.useFakeTimers()
  const [restart, leave] = [vi.fn(), vi.fn()]
  punctually(10_000, restart)
  vi.advanceTimersByTime(10_000)
  expect(restart).toHaveBeenCalledOnce()

  punctually(1000, leave)
  vi.setSystemTime(Date.now() + 60_000)
  vi.advanceTimersByTime(1000)
  expect(leave).not.toHaveBeenCalled()
  vi.useRealTimers()
})
