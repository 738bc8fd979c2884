import { settings } from '@/config/settings'
import { isValidHttpUrl } from '@/lib/texts'

/** Where a typed text leads: to its page, or to a search for it. Scripts and files are only ever searched for. */
export const addressOf = (typed: string) =>
  isValidHttpUrl(typed.trim()) ? typed.trim() : settings.SEARCH_URL + encodeURIComponent(typed.trim())
