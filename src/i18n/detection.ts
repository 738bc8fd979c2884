import { device } from '@/platform/device'
import { keyValueStore } from '@/platform/keyValueStore'
import { olderStore } from '@/platform/olderStore'
import { DEFAULT_LANGUAGE, isSupported, type Language } from './language'

const KEY = 'language'

/** The language that the user once chose, else the first one that the device prefers, else English. */
export async function detectLanguage(): Promise<Language> {
  // When an earlier version of the app is updated, its keys move from `olderStore` to `keyValueStore`.
  const chosen = (await olderStore.get(KEY).catch(() => null)) || keyValueStore.getString(KEY)
  if (chosen) return isSupported(chosen) ? chosen : DEFAULT_LANGUAGE
  const [preferred = ''] = device.locales()
  const [code = ''] = preferred.toLowerCase().split(/[-_]/)
  return isSupported(code) ? code : DEFAULT_LANGUAGE
}

/** Keeps the choice for the next start. */
export const rememberLanguage = (language: Language) => olderStore.set(KEY, language)
