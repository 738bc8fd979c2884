import type { LinkingOptions, NavigationState, ParamListBase, PartialState } from '@react-navigation/native'
import { AppRoute, isTab } from '@/config/routes'
import { readLink } from '@/data/links/readLink'
import { writePath } from '@/data/links/readPath'

/** The page that a link opens, as the navigator's state: a tab stands inside the main page. */
function stateOf(link: string): PartialState<NavigationState> {
  const { route, params } = readLink(link)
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
  // The links of every prefix come here whole: readLink tells them apart.
  prefixes: [],
  getStateFromPath: (path) => (/^\/*(\?|$)/.test(path) ? undefined : stateOf(`vantorel://${path}`)),
  getPathFromState: (state) => {
    const { name, params } = focusedRoute(state as State)
    return writePath(name, { ...params })
  },
}
