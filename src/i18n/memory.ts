import { createContext, useContext } from 'react'
// @ts-expect-error The types leave out this function, since only compiled code calls it.
import { c as cacheOf } from 'react/compiler-runtime'
import { currentLanguage } from './language'

const EMPTY = Symbol.for('react.memo_cache_sentinel')

export const LanguageInUse = createContext(currentLanguage())

/**
 * Replaces the function that gives each compiled component its cache (see metro.config.cjs). The React compiler takes the texts
 * of `strings` for constants. So when the language changes, this function makes each component render again with an empty cache.
 * Its state stays. A component that the compiler skips, for example because it contains `try ... finally`, keeps its old texts:
 * move that code out of the component. `WALK=all` (docs/how-to.md) finds such pages.
 */
export function c(size: number): unknown[] {
  const cache: unknown[] = cacheOf(size + 1)
  // oxlint-disable-next-line react/rules-of-hooks -- This is a hook, but the compiler calls it `c`.
  const language = useContext(LanguageInUse)
  if (cache[size] !== language) {
    cache.fill(EMPTY)
    cache[size] = language
  }
  return cache
}
