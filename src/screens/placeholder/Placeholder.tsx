import { useRoute } from '@react-navigation/native'
import { ScrollView } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { AppRoute } from '@/config/routes'
import { Button } from '@/ui/Button'
import { HeaderView } from '@/ui/HeaderView'
import { navigate } from '@/ui/navigation'
import { Text } from '@/ui/Text'
import { useClasses } from '@/ui/theme/theme'

const isSecret = (name: string) => /pass|phrase/i.test(name)

/** Stands under every route whose page is still to be built, and says what the page would be given. */
export function Placeholder() {
  const tw = useClasses()
  const { name, params = {} } = useRoute()
  const shown = Object.entries(params).map(([key, value]) => [key, isSecret(key) ? '(hidden)' : value])
  return (
    <SafeAreaView style={tw('flex-1 bg-bgTertiary dark:bg-bgDarkTertiary')}>
      <HeaderView title={name} />
      <ScrollView contentContainerStyle={tw('p-4 gap-3')}>
        <Text>{JSON.stringify(Object.fromEntries(shown), null, 2)}</Text>
        {/* Nothing else leads to these two yet. */}
        {name === AppRoute.ACCOUNT &&
          [AppRoute.CHANGE_PASSCODE, AppRoute.DEBUG].map((route) => (
            <Button key={route} tone="quiet" title={route} onPress={() => navigate(route)} />
          ))}
      </ScrollView>
    </SafeAreaView>
  )
}
