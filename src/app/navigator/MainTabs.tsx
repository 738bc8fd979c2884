import { memo, type ReactElement, Suspense } from 'react'
import { AppRoute } from '@/config/routes'
import { FeedScreen } from '@/screens/feed/FeedScreen'
import { ErrorBoundary } from '@/ui/pages/ErrorBoundary'
import { LoadingView } from '@/ui/pages/LoadingView'
import { PageFailure } from '@/app/PageFailure'
import { pageOf } from './pageOf'
import { TabBar } from './TabBar'
import { createTabNavigator } from './TabNavigator'

const Tab = createTabNavigator()
const layout = ({ children }: { children: ReactElement }) => (
  <ErrorBoundary instead={PageFailure}>
    <Suspense fallback={<LoadingView />}>{children}</Suspense>
  </ErrorBoundary>
)

const others = ([AppRoute.HOME, AppRoute.NOTIFICATION, AppRoute.WALLET, AppRoute.ACCOUNT] as const).map(
  (route) => [route, pageOf(route)] as const,
)

/** The five tabs. Memoized, so that they do not render again with the page around them. */
export const MainTabs = memo(function MainTabs() {
  return (
    <Tab.Navigator tabBar={TabBar}>
      <Tab.Screen name={AppRoute.FEED} component={FeedScreen} layout={layout} />
      {others.map(([route, page]) => (
        <Tab.Screen key={route} name={route} component={page} layout={layout} />
      ))}
    </Tab.Navigator>
  )
})
