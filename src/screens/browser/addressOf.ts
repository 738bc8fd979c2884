import { settings } from '@/config/settings'
import { isValidHttpUrl } from '@/lib/texts'

/**
 * Turns typed text into a URL: the page itself, or a search for the text. `javascript:` and `file:` URLs are only searched for.
 */
export const addressOf = (typed: string) =>
  isValidHttpUrl(typed.trim()) ? typed.trim() : settings.SEARCH_URL + encodeURIComponent(typed.trim())
