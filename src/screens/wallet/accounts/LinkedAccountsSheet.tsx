import { ScrollView, View } from 'react-native'
import type { LinkedAccount } from '@/data/auth/records'
import { strings } from '@/i18n/strings'
import { renderShortAddress } from '@/lib/address'
import { AvatarView } from '@/ui/pictures/AvatarView'
import { Button } from '@/ui/press/Button'
import { Icon } from '@/ui/icons/Icon'
import type { Question } from '@/ui/sheets/askInSheet'
import { Sheet } from '@/ui/sheets/Sheet'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

/** Explains why a secret phrase cannot be imported: the back end knows other accounts with the same keys. */
export function LinkedAccountsSheet({ accounts, answer }: Question<void> & { accounts: LinkedAccount[] }) {
  const tw = useClasses()
  return (
    // Only the button closes the sheet.
    <Sheet title={strings('import_wallet.unable_to_import')} onClose={undefined}>
      <Text type={TextType.BodyMedium} twClassName="text-center" label={strings('import_wallet.unable_to_import_content')} />
      <ScrollView role="list" style={tw('shrink my-6')} contentContainerStyle={tw('gap-3')}>
        {accounts.map(({ avatar_url, nickname, address }) => (
          <View
            key={address}
            role="listitem"
            style={tw('p-3 flex-row items-center gap-3 rounded-lg border border-negativePrimary')}
          >
            <AvatarView avatar={avatar_url || <Icon name="IconMascot" size={48} />} />
            <View style={tw('shrink')}>
              <Text type={TextType.BodyMediumBold} numberOfLines={1} label={nickname} />
              <Text type={TextType.BodyMedium} numberOfLines={1} label={renderShortAddress(address, 9)} />
            </View>
          </View>
        ))}
      </ScrollView>
      <Button title={strings('import_wallet.understand')} onPress={() => answer()} />
    </Sheet>
  )
}
