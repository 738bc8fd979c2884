import { createContext, useContext } from 'react'
// @ts-expect-error The types leave out what only compiled code calls.
import { c as memoryOf } from 'react/compiler-runtime'
import { currentLanguage } from './language'

const EMPTY = Symbol.for('react.memo_cache_sentinel')

export const LanguageInUse = createContext(currentLanguage())

/**
 * What the React compiler remembers of a view between two drawings. To it a text of `strings` never changes: in another
 * language the view is drawn again, and has to forget everything it has drawn. Its state stays. metro.config.cjs puts this
 * in the place of React's own. A page that the compiler cannot read, such as one with `try ... finally` in it, has no memory and
 * keeps its old texts: what stands in its way moves out of the component. `WALK=all` (docs/how-to.md) finds such pages.
 */
export function c(size: number): unknown[] {
  const memory: unknown[] = memoryOf(size + 1)
  // oxlint-disable-next-line react/rules-of-hooks -- It is one of those hooks, under the name that the compiler gives it.
  const language = useContext(LanguageInUse)
  if (memory[size] !== language) {
    memory.fill(EMPTY)
    memory[size] = language
  }
  return memory
}
