import { Fragment, type ReactNode, useSyncExternalStore } from 'react'
import { currentLanguage, watchLanguage } from './language'

/**
 * Draws its content afresh when the language changes. Views look texts up while they draw, and what the compiler has
 * remembered of them would stay in the old language. Every screen stands in one.
 */
export function Localized({ children }: { children: ReactNode }) {
  return <Fragment key={useSyncExternalStore(watchLanguage, currentLanguage)}>{children}</Fragment>
}
