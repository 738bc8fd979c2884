import type { LinkingOptions, NavigationState, ParamListBase, PartialState } from '@react-navigation/native'
import { AppRoute, isForOwner, isTab } from '@/config/routes'
import { pathOf, readLink } from '@/data/links/readLink'
import { writePath } from '@/data/links/readPath'
import { links } from '@/platform/links'

const SCHEME = 'vantorel://'

/** The navigation state for the page that a link opens. A tab is nested in the main page. */
function stateOf(link: string): PartialState<NavigationState> | undefined {
  const { route, params } = readLink(link)
  if (isForOwner(route)) return undefined // boot.ts opens this link later, since the user may have to unlock the wallet first.
  return {
    routes: [isTab(route) ? { name: AppRoute.MAIN, state: { routes: [{ name: route, params }] } } : { name: route, params }],
  }
}

type State = { index?: number; routes: { name: string; params?: object; state?: State }[] }
function focusedRoute({ index, routes }: State): { name: string; params?: object } {
  const route = routes[index ?? routes.length - 1]!
  return route.state ? focusedRoute(route.state) : route
}

export const linking: LinkingOptions<ParamListBase> = {
  // Links may have other prefixes, but `getInitialURL` replaces them by this one.
  prefixes: [SCHEME],
  /** The link that started the app. In a browser that is the page's URL, which React Navigation reads itself. */
  async getInitialURL() {
    const path = pathOf((await links.first()) ?? '')
    return path === undefined ? null : SCHEME + path
  },
  subscribe: () => undefined, // Root.tsx opens the links that arrive while the app runs.
  getStateFromPath: (path) => (/^\/*(\?|$)/.test(path) ? undefined : stateOf(SCHEME + path)),
  getPathFromState: (state) => {
    const { name, params } = focusedRoute(state as State)
    return writePath(name, { ...params })
  },
}
