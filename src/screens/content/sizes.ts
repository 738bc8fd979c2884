import { useState } from 'react'

/** The sizes of pictures and embeds that have loaded before. When they are shown again, nothing jumps. */
const knownSizes = new Map<string, number>()

/**
 * The size of external content, or `guess` until it has loaded. With `isForLater`, a new size only applies the next time the
 * content is shown.
 */
export function useKnownSize(key: string, guess: number) {
  const [learned, setLearned] = useState({ key, value: knownSizes.get(key) })
  const value = learned.key === key ? learned.value : knownSizes.get(key)
  const learn = (next: number, isForLater = false) => {
    if (!(next > 0) || next === value) return
    knownSizes.set(key, next)
    setLearned({ key, value: isForLater ? value : next })
  }
  return { value: value ?? guess, isKnown: value !== undefined, learn }
}
