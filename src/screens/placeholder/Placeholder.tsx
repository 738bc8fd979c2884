import { useRoute } from '@react-navigation/native'
import { ScrollView } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { HeaderView } from '@/ui/HeaderView'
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
      <ScrollView contentContainerStyle={tw('p-4')}>
        <Text>{JSON.stringify(Object.fromEntries(shown), null, 2)}</Text>
      </ScrollView>
    </SafeAreaView>
  )
}
