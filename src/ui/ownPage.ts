import { NavigationContext, NavigationRouteContext, StackActions } from '@react-navigation/native'
import { useContext } from 'react'
import { AppRoute } from '@/config/routes'
import type { Params } from './navigation'

/** The page that a view stands in, and its place on the stack: -1 once it has gone. */
function usePage() {
  const navigation = useContext(NavigationContext)
  const key = useContext(NavigationRouteContext)?.key
  return () => {
    const stack = navigation?.getState()
    const place = stack?.routes.findIndex((route) => route.key === key) ?? -1
    const change = (action: object) => navigation?.dispatch({ ...action, source: key, target: stack?.key } as never)
    return { navigation, isTab: stack?.type === 'tab', place, change }
  }
}

/**
 * Closes the page that the view stands in: never another one, whatever has come to the front meanwhile, and no second one.
 * Where nothing lies beneath it, as after a link from outside, the main page takes its place. A tab gives way to the first.
 */
export function useGoBack() {
  const page = usePage()
  return () => {
    const { navigation, isTab, place, change } = page()
    if (isTab) {
      if (navigation!.isFocused()) navigation!.goBack()
    } else if (place > 0) change(StackActions.pop())
    else if (place === 0) change(StackActions.replace(AppRoute.MAIN))
  }
}

/** Opens another page in place of the one that the view stands in. Once that has gone, nothing happens. */
export function useReplace() {
  const page = usePage()
  return <Route extends AppRoute>(route: Route, ...[params]: Params<Route>) => {
    const { place, change } = page()
    if (place >= 0) change(StackActions.replace(route, params))
  }
}
