import { AppRoute } from '@/config/routes'
import { pathOf, readLink } from '@/data/links/readLink'

/** Who opens a link on a page: the browser itself, this app, or another one. */
export function ownerOf(link: string) {
  if (!/^(https?|about|blob|data):/i.test(link)) return pathOf(link) === undefined ? 'other' : 'app'
  // Dapps reach the wallet by the web platform's links too.
  const { route, params } = readLink(link)
  return route === AppRoute.MAIN && params?.link && 'uri' in params.link ? 'app' : 'browser'
}
