import { View } from 'react-native'
import { strings } from '@/i18n/strings'
import { DuoButton } from '@/ui/press/DuoButton'
import { Image } from '@/ui/pictures/Image'
import { Images } from '@/ui/pictures/Images'
import type { Question } from '@/ui/sheets/askInSheet'
import { Sheet } from '@/ui/sheets/Sheet'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { openBackup } from './openBackup'

/** Asks the user to back up the wallet. The sheet only closes once the backup has opened, since unlocking may fail. */
export function BackupWarning({ answer }: Question<void>) {
  const tw = useClasses()
  const backUp = async () => {
    if (await openBackup()) answer()
  }
  return (
    <Sheet>
      <View style={tw('items-center')}>
        <Image source={Images.imgWalletIcon} twStyle="w-16 h-16" />
        <Text role="heading" type={TextType.HeadingXLarge} label={strings('main.backup_wallet')} twClassName="mt-4 text-center" />
        <Text type={TextType.BodyMedium} label={strings('main.backup_wallet_desc')} twClassName="mt-2 mb-6 text-center" />
      </View>
      <DuoButton
        cancelTitle={strings('main.cancel')}
        onCancel={() => answer()}
        confirmTitle={strings('main.backup_now')}
        onConfirm={() => void backUp()}
      />
    </Sheet>
  )
}
