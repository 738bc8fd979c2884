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

/** The pages that cover the whole screen. The main page with its tabs stands below them all. */
const pages = Object.values(AppRoute)
  .filter((route): route is LaterRoute => route !== AppRoute.MAIN && (!isTab(route) || route === AppRoute.NOTIFICATION))
  .map((route) => [route, pageOf(route)] as const)

/** Two pages with different ids stand on the stack side by side; without one a page is opened once. */
const ids: Partial<Record<AppRoute, (given: { params?: any }) => string>> = {
  [AppRoute.ADDRESS_PAGE]: ({ params }) => String(params?.address),
  [AppRoute.VISUALIZER]: ({ params }) => String(params?.id),
  [AppRoute.SIGNAL_DETAIL]: ({ params }) => String(params?.id),
  [AppRoute.BROWSER]: ({ params }) => String(params?.url),
}

/** A swipe leads back where "back" does. */
const options: Partial<Record<AppRoute, (given: { route: { params?: any } }) => NativeStackNavigationOptions>> = {
  // The lock covers what was there before at once.
  [AppRoute.VERIFY_ACCOUNT]: ({ route }) => ({ animation: 'none', gestureEnabled: !route.params?.preventBack }),
  [AppRoute.OFFLINE_MODE]: () => ({ gestureEnabled: false }),
}

/** All pages. No sheet is one of them. */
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
