import { Provider } from 'react-redux'
import { SafeAreaProvider, SafeAreaView } from 'react-native-safe-area-context'
import { Chains } from '@/screens/chains/Chains'
import { startStore } from './start'

const store = startStore()

export function App() {
  return (
    <Provider store={store}>
      <SafeAreaProvider>
        <SafeAreaView style={{ flex: 1 }}>
          <Chains />
        </SafeAreaView>
      </SafeAreaProvider>
    </Provider>
  )
}
