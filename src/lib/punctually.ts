const LATE_MS = 1000

/**
 * Does something after a while, or not at all. A phone stops the timers of an app that its user has left, and those that are
 * overdue run as he comes back.
 */
export function punctually(delayMs: number, work: () => void) {
  const dueAt = Date.now() + delayMs
  return setTimeout(() => {
    if (Date.now() < dueAt + LATE_MS) work()
  }, delayMs)
}
