import { Suspense } from 'react'
import { Provider } from 'react-redux'
import { SafeAreaProvider, SafeAreaView } from 'react-native-safe-area-context'
import { Localized } from '@/i18n/Localized'
import { strings } from '@/i18n/strings'
import { Chains } from '@/screens/chains/Chains'
import { Button } from '@/ui/Button'
import { Text } from '@/ui/Text'
import { Gallery } from './gallery/entry'
import { Themed } from './Themed'
import { begin, useStore } from './useStore'

begin()

export function App() {
  const { started, retry } = useStore()
  if (retry) {
    return (
      <SafeAreaProvider>
        <Text>{strings('mishap.move_failed')}</Text>
        <Button title={strings('offline_mode.try_again')} onPress={retry} />
      </SafeAreaProvider>
    )
  }
  if (!started) return null
  return (
    <Provider store={started.store}>
      <SafeAreaProvider>
        {Gallery ? (
          <Suspense>
            <Gallery />
          </Suspense>
        ) : (
          <Themed>
            <SafeAreaView style={{ flex: 1 }}>
              {started.isDamaged && <Text>{strings('mishap.damaged_state')}</Text>}
              <Localized>
                <Chains />
              </Localized>
            </SafeAreaView>
          </Themed>
        )}
      </SafeAreaProvider>
    </Provider>
  )
}
