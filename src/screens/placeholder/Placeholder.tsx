import { useRoute } from '@react-navigation/native'
import { ScrollView } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { AppRoute, isForOwner } from '@/config/routes'
import { EmailSheet } from '@/screens/account/EmailSheet'
import { AccountSettings } from '@/screens/wallet/AccountSettings'
import { AccountSwitch } from '@/screens/wallet/accounts/AccountSwitch'
import { Button } from '@/ui/Button'
import { HeaderView } from '@/ui/HeaderView'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { Text } from '@/ui/Text'
import { useClasses } from '@/ui/theme/theme'

/** Where nothing else leads yet. */
const ways: Record<string, Record<string, () => void>> = {
  [AppRoute.WALLET]: { AccountSettings: () => void askInSheet(AccountSettings) },
  [AppRoute.NOTIFICATION_SETTING]: { EmailSheet: () => void askInSheet(EmailSheet) },
}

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
        {isForOwner(name as AppRoute) && <AccountSwitch />}
        <Text>{JSON.stringify(Object.fromEntries(shown), null, 2)}</Text>
        {Object.entries(ways[name] ?? {}).map(([to, open]) => (
          <Button key={to} tone="quiet" title={to} onPress={open} />
        ))}
      </ScrollView>
    </SafeAreaView>
  )
}
