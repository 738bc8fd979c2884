/** The languages of the app, under their English names. */
const languageNames = {
  en: 'English',
  vi: 'Vietnamese - Vietnam',
  zh: 'Chinese',
  ko: 'Korean',
  ja: 'Japanese',
  ru: 'Russian',
  es: 'Spanish',
  pt: 'Portuguese',
} as const
export type Language = keyof typeof languageNames

export const DEFAULT_LANGUAGE = 'en'
export const SUPPORTED_LANGUAGES = Object.keys(languageNames) as Language[]
export const isSupported = (code: string): code is Language => Object.hasOwn(languageNames, code)

let current: Language = DEFAULT_LANGUAGE
const listeners = new Set<() => void>()

/** The language that texts, numbers and dates are in. */
export const currentLanguage = () => current

/**
 * Changes the language without loading its texts. To change the language of the app, call `switchLanguage` of strings.ts. An
 * unknown code means English.
 */
export function setLocal(code: string) {
  const language = isSupported(code) ? code : DEFAULT_LANGUAGE
  if (language === current) return
  current = language
  for (const listener of Array.from(listeners)) listener()
}

export function watchLanguage(listener: () => void) {
  listeners.add(listener)
  return () => void listeners.delete(listener)
}
