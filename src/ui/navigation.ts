import { CommonActions, createNavigationContainerRef, type ParamListBase } from '@react-navigation/native'
import { AppRoute, isTab, type RouteParams } from '@/config/routes'
import { Observable } from '@/lib/observable'
import { afterPaint } from './afterPaint'

/** The container of all pages, for code that is no page itself. Until it is there every call does nothing. */
export const navigationRef = createNavigationContainerRef<ParamListBase>()

export type Params<Route extends AppRoute> = undefined extends RouteParams[Route] ? [RouteParams[Route]?] : [RouteParams[Route]]

/** Opens a page, or goes back to it with new parameters where it is open already. */
export function navigate<Route extends AppRoute>(route: Route, ...[params]: Params<Route>) {
  if (!navigationRef.isReady()) return
  tellPress?.()
  if (isTab(route) && route !== AppRoute.NOTIFICATION) openTab(route, params)
  else navigationRef.dispatch(CommonActions.navigate(route, params, { pop: true }))
}

let admit = (_tab: AppRoute, open: () => void) => open()
/** The start of the app says who asks the user before a tab opens. */
export const guardTabs = (guard: typeof admit) => void (admit = guard)

/** Brings the main page to the front, with one of its tabs. */
export function openTab(tab: AppRoute, params?: object) {
  tellPress?.()
  admit(tab, () => showTab(tab, params))
}

function showTab(tab: AppRoute, params?: object) {
  if (!navigationRef.isReady()) return
  const routes = navigationRef.getRootState()?.routes ?? []
  const main = routes.find(({ name }) => name === AppRoute.MAIN)
  if (!main?.state?.key) return navigationRef.dispatch(CommonActions.navigate(AppRoute.MAIN, { screen: tab, params }))
  // The parameters of the main page stay: a link may wait in them.
  if (main !== routes.at(-1)) navigationRef.dispatch(CommonActions.navigate(AppRoute.MAIN, undefined, { pop: true, merge: true }))
  navigationRef.dispatch({ ...CommonActions.navigate(tab, params), target: main.state.key })
}

/** The tab that has just been pressed, and is in front before the navigator knows of it. */
export const pressed = new Observable<{ tab?: AppRoute }>({})
/** Tells the navigator of it. */
let tellPress: (() => void) | undefined

/** For a press on a tab, which is answered at once. Every page hears of the navigator's turn: it comes when the tab is seen. */
export function pressTab(tab: AppRoute) {
  tellPress?.()
  admit(tab, () => {
    pressed.update({ tab })
    tellPress = () => {
      callOff()
      tellPress = undefined
      showTab(tab)
      pressed.update({ tab: undefined })
    }
    const callOff = afterPaint(tellPress)
  })
}

/** Hands a link to those who wait for one on the main page. What is in front stays there. */
export function leaveOnMain(link: NonNullable<RouteParams['Main']>['link']) {
  const main = navigationRef.getRootState()?.routes.find(({ name }) => name === AppRoute.MAIN)
  if (main) navigationRef.dispatch({ ...CommonActions.setParams({ link }), source: main.key })
  else navigate(AppRoute.MAIN, { link })
}

/** The page in front; of the main page, its tab. */
export const getCurrentRoute = () => navigationRef.getCurrentRoute()?.name ?? AppRoute.MAIN

/** Whether a page is on the stack, in front or below others. */
export const isOpen = (route: AppRoute) => Boolean(navigationRef.getRootState()?.routes.some(({ name }) => name === route))

/** Ends when a page has gone from the stack; at once when it is not there. */
export const whenGone = (route: AppRoute) =>
  new Promise<void>((resolve) => {
    if (!isOpen(route)) return resolve()
    const unwatch = navigationRef.addListener('state', () => {
      if (isOpen(route)) return
      unwatch()
      resolve()
    })
  })
