import { type ReactNode, useSyncExternalStore } from 'react'
import { currentLanguage, watchLanguage } from './language'
import { LanguageInUse } from './memory'

/** Renders everything inside again when the language changes. State such as scroll positions and typed text stays. */
export const Localized = ({ children }: { children: ReactNode }) => (
  <LanguageInUse value={useSyncExternalStore(watchLanguage, currentLanguage)}>{children}</LanguageInUse>
)
