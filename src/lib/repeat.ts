/** Does a piece of work now and again and again, each time a while after the last has ended. Answers the function that ends it. */
export function repeat(work: () => Promise<unknown>, periodMs: number) {
  let timer: ReturnType<typeof setTimeout>
  let isOver = false
  const turn = async () => {
    await work().catch(() => {}) // It is done again at the next turn.
    if (!isOver) timer = setTimeout(() => void turn(), periodMs)
  }
  void turn()
  return () => {
    isOver = true
    clearTimeout(timer)
  }
}
