import type { LinkingOptions, NavigationState, ParamListBase, PartialState } from '@react-navigation/native'
import { AppRoute, isForOwner, isTab } from '@/config/routes'
import { pathOf, readLink } from '@/data/links/readLink'
import { writePath } from '@/data/links/readPath'
import { links } from '@/platform/links'

const SCHEME = 'vantorel://'

/** The page that a link opens, as the navigator's state: a tab stands inside the main page. */
function stateOf(link: string): PartialState<NavigationState> | undefined {
  const { route, params } = readLink(link)
  if (isForOwner(route)) return undefined // Opened later (boot.ts): somebody has to ask first.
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
  // readLink knows all prefixes. Here every link has the same one.
  prefixes: [SCHEME],
  /** The link that started the app. In a browser that is the page's address, which the container reads itself. */
  async getInitialURL() {
    const path = pathOf((await links.first()) ?? '')
    return path === undefined ? null : SCHEME + path
  },
  subscribe: () => undefined, // Whoever opens links while the app runs watches for them.
  getStateFromPath: (path) => (/^\/*(\?|$)/.test(path) ? undefined : stateOf(SCHEME + path)),
  getPathFromState: (state) => {
    const { name, params } = focusedRoute(state as State)
    return writePath(name, { ...params })
  },
}
