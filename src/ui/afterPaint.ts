/** `afterPaint` waits for an animation frame, but none comes while the app is in the background. Then it waits this long. */
const MAX_DELAY_MS = 1000

/** Runs the work once the current render is on the screen. Returns a function that cancels it. */
export function afterPaint(work: () => void) {
  let timer = setTimeout(() => {
    cancelAnimationFrame(frame)
    work()
  }, MAX_DELAY_MS)
  const frame = requestAnimationFrame(() => {
    clearTimeout(timer)
    timer = setTimeout(work)
  })
  return () => {
    cancelAnimationFrame(frame)
    clearTimeout(timer)
  }
}
