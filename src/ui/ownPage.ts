import { NavigationContext, NavigationRouteContext, StackActions } from '@react-navigation/native'
import { useContext } from 'react'
import { AppRoute } from '@/config/routes'
import type { Params } from './navigation'

/** The page that contains the view, and its index in the stack: -1 once the page has closed. */
function usePage() {
  const navigation = useContext(NavigationContext)
  const key = useContext(NavigationRouteContext)?.key
  return () => {
    const stack = navigation?.getState()
    const index = stack?.routes.findIndex((route) => route.key === key) ?? -1
    const dispatch = (action: object) => navigation?.dispatch({ ...action, source: key, target: stack?.key } as never)
    return { navigation, isTab: stack?.type === 'tab', index, dispatch }
  }
}

/**
 * Closes the page that contains the view: only that one, even if another page is in front by now, and only once. If there is no
 * page beneath it, as after a deep link, the main page replaces it. In a tab, it goes back to the first tab.
 */
export function useGoBack() {
  const page = usePage()
  return () => {
    const { navigation, isTab, index, dispatch } = page()
    if (isTab) {
      if (navigation!.isFocused()) navigation!.goBack()
    } else if (index > 0) dispatch(StackActions.pop())
    else if (index === 0) dispatch(StackActions.replace(AppRoute.MAIN))
  }
}

/** Replaces the page that contains the view. Does nothing once that page has closed. */
export function useReplace() {
  const page = usePage()
  return <Route extends AppRoute>(route: Route, ...[params]: Params<Route>) => {
    const { index, dispatch } = page()
    if (index >= 0) dispatch(StackActions.replace(route, params))
  }
}
