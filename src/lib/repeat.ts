/** Runs `work` at once, and again `periodMs` after each run has ended. Returns the function that stops it. */
export function repeat(work: () => Promise<unknown>, periodMs: number) {
  let timer: ReturnType<typeof setTimeout>
  let isStopped = false
  const run = async () => {
    await work().catch(() => {}) // A failure does not end the repetition.
    if (!isStopped) timer = setTimeout(() => void run(), periodMs)
  }
  void run()
  return () => {
    isStopped = true
    clearTimeout(timer)
  }
}
