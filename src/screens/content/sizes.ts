import { useState } from 'react'

/** How high pictures and embeds turned out, by address: the second time nothing moves when they arrive. */
const known = new Map<string, number>()

/**
 * What was learned about the size of something from outside, or a guess until then. With `isForLater` it counts from the
 * next time on.
 */
export function useLearned(key: string, guess: number) {
  const [learned, setLearned] = useState({ key, value: known.get(key) })
  const value = learned.key === key ? learned.value : known.get(key)
  const learn = (next: number, isForLater = false) => {
    if (!(next > 0) || next === value) return
    known.set(key, next)
    setLearned({ key, value: isForLater ? value : next })
  }
  return { value: value ?? guess, isKnown: value !== undefined, learn }
}
