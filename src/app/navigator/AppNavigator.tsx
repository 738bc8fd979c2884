import type { ParamListBase } from '@react-navigation/native'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { type ComponentType, type ReactElement, Suspense } from 'react'
import { Platform } from 'react-native'
import { AppRoute } from '@/config/routes'
import { ErrorBoundary } from '@/ui/ErrorBoundary'
import { PageFailure } from '@/app/PageFailure'
import { pages } from './pages'

const Stack = createNativeStackNavigator<ParamListBase>()

type Page = { children: ReactElement; route: { params?: object } }
const layout = ({ children, route }: Page) => (
  <ErrorBoundary instead={PageFailure} subject={route.params}>
    <Suspense>{children}</Suspense>
  </ErrorBoundary>
)

/** All pages. No sheet is one of them. */
export function AppNavigator({ main }: { main: ComponentType }) {
  return (
    <Stack.Navigator
      screenLayout={layout}
      screenOptions={{ headerShown: false, animation: Platform.OS === 'android' ? 'none' : 'default' }}
    >
      <Stack.Screen name={AppRoute.MAIN} component={main} />
      {Object.entries(pages).map(([name, page]) => (
        <Stack.Screen
          key={name}
          name={name}
          {...page}
          // The lock covers what was there before at once.
          options={name === AppRoute.VERIFY_ACCOUNT ? { animation: 'none' } : undefined}
        />
      ))}
    </Stack.Navigator>
  )
}
