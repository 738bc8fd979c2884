/** In the background nothing is drawn, and the app goes on nevertheless. */
const LONGEST_MS = 1000

/** Calls when the user sees what has just been drawn. Gives the function that calls it off. */
export function afterPaint(work: () => void) {
  let timer = setTimeout(() => {
    cancelAnimationFrame(frame)
    work()
  }, LONGEST_MS)
  const frame = requestAnimationFrame(() => {
    clearTimeout(timer)
    timer = setTimeout(work)
  })
  return () => {
    cancelAnimationFrame(frame)
    clearTimeout(timer)
  }
}
