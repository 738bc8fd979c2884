import { Suspense, useEffect } from 'react'
import { View } from 'react-native'
import { Provider } from 'react-redux'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { Localized } from '@/i18n/Localized'
import { strings } from '@/i18n/strings'
import { splash } from '@/platform/splash'
import { Button } from '@/ui/press/Button'
import { ErrorBoundary } from '@/ui/pages/ErrorBoundary'
import { Text } from '@/ui/text/Text'
import { Gallery } from './gallery/entry'
import { startOutsideServices } from './outsideServices'
import { PageFailure } from './PageFailure'
import { Root } from './Root'
import { Themed, ThemedAsPhone } from './Themed'
import './pageLanguage'
import './simulatorCommands'
import { begin, useStore } from './useStore'

startOutsideServices()
begin()

export function App() {
  const { started, retry } = useStore()
  // `Root` hides the splash screen itself. The two views that can be shown in its place do not.
  const isAside = Boolean(retry ?? Gallery)
  useEffect(() => {
    if (isAside) splash.hide()
  }, [isAside])
  if (retry) {
    return (
      <ThemedAsPhone>
        <View style={{ flex: 1, justifyContent: 'center', padding: 16, gap: 24 }}>
          <Text>{strings('mishap.not_taken_over')}</Text>
          <Button title={strings('offline_mode.try_again')} onPress={retry} />
        </View>
      </ThemedAsPhone>
    )
  }
  if (!started) return null
  return (
    <Localized>
      <Provider store={started.store}>
        <SafeAreaProvider>
          {Gallery ? (
            <Suspense>
              <Gallery />
            </Suspense>
          ) : (
            <Themed>
              <ErrorBoundary instead={PageFailure}>
                <Root started={started} />
              </ErrorBoundary>
            </Themed>
          )}
        </SafeAreaProvider>
      </Provider>
    </Localized>
  )
}
