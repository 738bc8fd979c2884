const LATE_MS = 1000

/**
 * Like `setTimeout`, but skips work that is late. Phones pause the timers of an app in the background, and overdue ones would
 * all run when the user comes back.
 */
export function runUnlessLate(delayMs: number, work: () => void) {
  const dueAt = Date.now() + delayMs
  return setTimeout(() => {
    if (Date.now() < dueAt + LATE_MS) work()
  }, delayMs)
}
