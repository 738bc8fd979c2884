import type { ParamListBase } from '@react-navigation/native'
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack'
import { type ComponentType, type ReactElement, Suspense } from 'react'
import { Platform } from 'react-native'
import { AppRoute, isTab } from '@/config/routes'
import { ErrorBoundary } from '@/ui/pages/ErrorBoundary'
import { usePageBar } from '@/ui/pages/FocusAwareStatusBar'
import { LoadingView } from '@/ui/pages/LoadingView'
import { PageFailure } from '@/app/PageFailure'
import { type LaterRoute, pageOf } from './pageOf'
import { createStackNavigator } from './StackNavigator'

const Stack = createStackNavigator<ParamListBase>()

type Page = { children: ReactElement; route: { params?: object } }
const layout = ({ children, route }: Page) => (
  <ErrorBoundary instead={PageFailure} subject={route.params}>
    <Suspense fallback={<LoadingView />}>{children}</Suspense>
  </ErrorBoundary>
)

/** The pages that cover the whole screen. The main page with its tabs is below all of them. */
const pages = Object.values(AppRoute)
  .filter((route): route is LaterRoute => route !== AppRoute.MAIN && (!isTab(route) || route === AppRoute.NOTIFICATION))
  .map((route) => [route, pageOf(route)] as const)

/** Pages with different ids are separate entries on the stack. A page without an id is on the stack only once. */
const ids: Partial<Record<AppRoute, (props: { params?: any }) => string>> = {
  [AppRoute.ADDRESS_PAGE]: ({ params }) => String(params?.address),
  [AppRoute.VISUALIZER]: ({ params }) => String(params?.id),
  [AppRoute.SIGNAL_DETAIL]: ({ params }) => String(params?.id),
  [AppRoute.BROWSER]: ({ params }) => String(params?.url),
}

/** Where "back" does nothing, the swipe gesture must do nothing either. */
const options: Partial<Record<AppRoute, (props: { route: { params?: any } }) => NativeStackNavigationOptions>> = {
  // Without an animation, the lock screen hides the page before it at once.
  [AppRoute.VERIFY_ACCOUNT]: ({ route }) => ({ animation: 'none', gestureEnabled: !route.params?.preventBack }),
  [AppRoute.OFFLINE_MODE]: () => ({ gestureEnabled: false }),
}

/** The navigator for all pages. Sheets are not part of it. */
export function AppNavigator({ main }: { main: ComponentType }) {
  const statusBarStyle = usePageBar()
  return (
    <Stack.Navigator
      screenLayout={layout}
      screenOptions={{ headerShown: false, statusBarStyle, animation: Platform.OS === 'android' ? 'none' : 'default' }}
    >
      <Stack.Screen name={AppRoute.MAIN} component={main} />
      {pages.map(([route, page]) => (
        <Stack.Screen key={route} name={route} component={page} getId={ids[route]} options={options[route]} />
      ))}
    </Stack.Navigator>
  )
}
