import { type ReactNode, useSyncExternalStore } from 'react'
import { currentLanguage, watchLanguage } from './language'
import { LanguageInUse } from './memory'

/** Draws everything in it again when the language changes. Pages, lists and what is being typed stay as they are. */
export const Localized = ({ children }: { children: ReactNode }) => (
  <LanguageInUse value={useSyncExternalStore(watchLanguage, currentLanguage)}>{children}</LanguageInUse>
)
