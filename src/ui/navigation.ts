import { CommonActions, createNavigationContainerRef, type ParamListBase } from '@react-navigation/native'
import { AppRoute, isTab, type RouteParams } from '@/config/routes'
import { Observable } from '@/lib/observable'
import { afterPaint } from './afterPaint'

/** The navigation container, for code outside of pages. Until it is ready, every call does nothing. */
export const navigationRef = createNavigationContainerRef<ParamListBase>()

export type Params<Route extends AppRoute> = undefined extends RouteParams[Route] ? [RouteParams[Route]?] : [RouteParams[Route]]

/** Opens a page. If it is already open, goes back to it with the new parameters. */
export function navigate<Route extends AppRoute>(route: Route, ...[params]: Params<Route>) {
  if (!navigationRef.isReady()) return
  tellPress?.()
  if (isTab(route) && route !== AppRoute.NOTIFICATION) openTab(route, params)
  else navigationRef.dispatch(CommonActions.navigate(route, params, { pop: true }))
}

let admit = (_tab: AppRoute, open: () => void) => open()
/**
 * Sets the function that decides whether a tab may open. Before the wallet's tab opens, for example, it asks for the passcode.
 */
export const guardTabs = (guard: typeof admit) => void (admit = guard)

/** Goes back to the main page and shows this tab. */
export function openTab(tab: AppRoute, params?: object) {
  tellPress?.()
  admit(tab, () => showTab(tab, params))
}

function showTab(tab: AppRoute, params?: object) {
  if (!navigationRef.isReady()) return
  const routes = navigationRef.getRootState()?.routes ?? []
  const main = routes.find(({ name }) => name === AppRoute.MAIN)
  if (!main?.state?.key) return navigationRef.dispatch(CommonActions.navigate(AppRoute.MAIN, { screen: tab, params }))
  // Keeps the parameters of the main page, which may hold a link that is still to be opened.
  if (main !== routes.at(-1)) navigationRef.dispatch(CommonActions.navigate(AppRoute.MAIN, undefined, { pop: true, merge: true }))
  navigationRef.dispatch({ ...CommonActions.navigate(tab, params), target: main.state.key })
}

/** The tab that was just pressed. It is shown before the navigator knows about it. */
export const pressed = new Observable<{ tab?: AppRoute }>({})
/** Tells the navigator about the pressed tab. */
let tellPress: (() => void) | undefined

/**
 * Shows a pressed tab at once. The navigator is told after the next paint, because its update reaches every page and would delay
 * the tab.
 */
export function pressTab(tab: AppRoute) {
  tellPress?.()
  admit(tab, () => {
    pressed.update({ tab })
    tellPress = () => {
      cancel()
      tellPress = undefined
      showTab(tab)
      pressed.update({ tab: undefined })
    }
    const cancel = afterPaint(tellPress)
  })
}

/** Passes a link to the main page, without closing the pages in front of it. */
export function passLinkToMain(link: NonNullable<RouteParams['Main']>['link']) {
  const main = navigationRef.getRootState()?.routes.find(({ name }) => name === AppRoute.MAIN)
  if (main) navigationRef.dispatch({ ...CommonActions.setParams({ link }), source: main.key })
  else navigate(AppRoute.MAIN, { link })
}

/** The route of the page in front, or of its tab if that is the main page. */
export const getCurrentRoute = () => navigationRef.getCurrentRoute()?.name ?? AppRoute.MAIN

/** Whether a page is on the stack, in front or below others. */
export const isOpen = (route: AppRoute) => Boolean(navigationRef.getRootState()?.routes.some(({ name }) => name === route))

/** Resolves when the page has left the stack, or at once if it is not there. */
export const whenGone = (route: AppRoute) =>
  new Promise<void>((resolve) => {
    if (!isOpen(route)) return resolve()
    const unwatch = navigationRef.addListener('state', () => {
      if (isOpen(route)) return
      unwatch()
      resolve()
    })
  })
