/**
 * Seconds until the wallet locks by itself, and until a secret phrase in a form is cleared. After that, someone else may have
 * the phone.
 */
export const OPEN_S = 300

/**
 * Whether `OPEN_S` has passed since this time, in milliseconds. If the phone's clock has been set back, it counts as passed,
 * since there is no way to know.
 */
export function isOver(since: number) {
  const passedMs = Date.now() - since
  return passedMs < 0 || passedMs >= OPEN_S * 1000
}
