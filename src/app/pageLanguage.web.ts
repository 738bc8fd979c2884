import { currentLanguage, watchLanguage } from '@/i18n/language'

// Screen readers choose their voice by `lang`, and browsers the shapes of Chinese characters. In public/index.html it is
// English.
watchLanguage(() => void (document.documentElement.lang = currentLanguage()))
