import { View } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { AppRoute } from '@/config/routes'
import { strings } from '@/i18n/strings'
import { Button } from '@/ui/press/Button'
import { Icon } from '@/ui/icons/Icon'
import { useReplace } from '@/ui/ownPage'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

/** Says that the wallet has been created, and continues to its passcode. */
export function CreateWallet() {
  const tw = useClasses()
  const replace = useReplace()
  return (
    <SafeAreaView style={tw('flex-1 bg-page')}>
      <View style={tw('flex-1 items-center justify-center')}>
        <Icon name="IconSecuredWallet" size={200} />
      </View>
      <View style={tw('p-4 gap-3')}>
        <Text
          role="heading"
          type={TextType.DisplaySmall}
          twClassName="text-center text-positivePrimary"
          label={strings('wallet_setup.wallet_created')}
        />
        <Text
          type={TextType.BodyMedium}
          twClassName="mb-3 text-center text-secondary"
          label={strings('wallet_setup.backup_now_content')}
        />
        <Button title={strings('wallet_setup.backup_now')} onPress={() => replace(AppRoute.CREATE_PASSCODE, { backup: true })} />
        <Button tone="soft" title={strings('wallet_setup.skip_backup')} onPress={() => replace(AppRoute.CREATE_PASSCODE)} />
      </View>
    </SafeAreaView>
  )
}
