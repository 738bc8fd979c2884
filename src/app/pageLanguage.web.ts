import { currentLanguage, watchLanguage } from '@/i18n/language'

// Screen readers choose their voice by it, and the browser the shapes of Chinese characters. public/index.html begins in English.
watchLanguage(() => void (document.documentElement.lang = currentLanguage()))
