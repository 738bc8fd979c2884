import { Suspense } from 'react'
import { Provider } from 'react-redux'
import { SafeAreaProvider, SafeAreaView } from 'react-native-safe-area-context'
import { Chains } from '@/screens/chains/Chains'
import { ThemeProvider } from '@/ui/theme/theme'
import { Gallery } from './gallery/entry'
import { startStore } from './start'

const store = startStore()

export function App() {
  return (
    <Provider store={store}>
      <SafeAreaProvider>
        {Gallery ? (
          <Suspense>
            <Gallery />
          </Suspense>
        ) : (
          <ThemeProvider isSystem>
            <SafeAreaView style={{ flex: 1 }}>
              <Chains />
            </SafeAreaView>
          </ThemeProvider>
        )}
      </SafeAreaProvider>
    </Provider>
  )
}
