/**
 * Seconds until the wallet locks by itself, and until a secret phrase in a hidden form is cleared. After that, someone else may
 * have the phone.
 */
export const AUTO_LOCK_S = 300

/**
 * Whether `AUTO_LOCK_S` has passed since this time, in milliseconds. If the phone's clock has been set back, it counts as passed,
 * since there is no way to know.
 */
export function isAutoLockDue(since: number) {
  const passedMs = Date.now() - since
  return passedMs < 0 || passedMs >= AUTO_LOCK_S * 1000
}
