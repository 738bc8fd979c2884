import { settings } from '@/config/settings'

export function isWebAddress(text = '') {
  try {
    return /^https?:$/.test(new URL(text).protocol)
  } catch {
    return false
  }
}

/** Where a typed text leads: to its page, or to a search for it. Scripts and files are only ever searched for. */
export const addressOf = (typed: string) =>
  isWebAddress(typed.trim()) ? typed.trim() : settings.SEARCH_URL + encodeURIComponent(typed.trim())
