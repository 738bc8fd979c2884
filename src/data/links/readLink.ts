import { PLATFORM_URL, platformHosts } from '@/config/hosts'
import { AppRoute } from '@/config/routes'
import { type Destination, readPath } from './readPath'

const SCHEMES = /^(?:vantorel|wc):\/*/i

/** The path behind one of the app's own prefixes; nothing for a link to anywhere else. */
export function pathOf(link: string) {
  const text = link.trim()
  if (SCHEMES.test(text)) return text.replace(SCHEMES, '')
  const [, host = '', path = ''] = /^(?:https?:\/\/)?([^/?#]+)(.*)$/is.exec(text) ?? []
  return [host, host.replace(/:\d+$/, '')].some((one) => platformHosts.includes(one.toLowerCase())) ? path : undefined
}

/**
 * Where a link leads, whether it comes from outside or stands in the app's content. Own links open the app's pages;
 * the web platform's other pages and all other sites open in the browser, which takes http and https alone.
 */
export function readLink(link: string): Destination {
  const path = pathOf(link)
  if (path === undefined) {
    const url = /^https?:\/\//i.test(link.trim()) ? link.trim() : PLATFORM_URL
    return { route: AppRoute.BROWSER, params: { url } }
  }
  const destination = readPath(path)
  if (destination) return destination
  // Quests name the backup in longer paths, too.
  if (path.includes('backup')) return { route: AppRoute.BACKUP }
  return { route: AppRoute.BROWSER, params: { url: PLATFORM_URL + path.replace(/^\/+/, '') } }
}
