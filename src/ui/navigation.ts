import { CommonActions, createNavigationContainerRef, type ParamListBase } from '@react-navigation/native'
import { AppRoute, isTab, type RouteParams } from '@/config/routes'

/** The container of all pages, for code that is no page itself. Until it is there every call does nothing. */
export const navigationRef = createNavigationContainerRef<ParamListBase>()

export type Params<Route extends AppRoute> = undefined extends RouteParams[Route] ? [RouteParams[Route]?] : [RouteParams[Route]]

/** Opens a page, or goes back to it with new parameters where it is open already. */
export function navigate<Route extends AppRoute>(route: Route, ...[params]: Params<Route>) {
  if (!navigationRef.isReady()) return
  if (isTab(route) && route !== AppRoute.NOTIFICATION) openTab(route, params)
  else navigationRef.dispatch(CommonActions.navigate(route, params, { pop: true }))
}

/** Brings the main page to the front, with one of its tabs. */
export function openTab(route: AppRoute, params?: object) {
  if (navigationRef.isReady())
    navigationRef.dispatch(CommonActions.navigate(AppRoute.MAIN, { screen: route, params }, { pop: true }))
}

/** The page in front; of the main page, its tab. */
export const getCurrentRoute = () => navigationRef.getCurrentRoute()?.name ?? AppRoute.MAIN

/** Whether a page is on the stack, in front or below others. */
export const isOpen = (route: AppRoute) => Boolean(navigationRef.getRootState()?.routes.some(({ name }) => name === route))
