import { View } from 'react-native'
import { selectedAddressSelector } from '@/data/engine/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { Button } from '@/ui/press/Button'
import type { Question } from '@/ui/sheets/askInSheet'
import { Sheet } from '@/ui/sheets/Sheet'
import { Text, useIsTight } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { AppColors } from '@/ui/theme/palette'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { AddressLine } from './AddressLine'
import { Network } from './Network'
import { QrCode } from './QrCode'
import { useSelectedNetwork } from './useNetwork'

/** Shows the selected account's address, for others to send to: `askInSheet(ReceiveSheet)`. */
export function ReceiveSheet({ answer }: Question<void>) {
  const tw = useClasses()
  const { accentPrimary } = useAppColor()
  const address = useAppSelector(selectedAddressSelector)
  const network = useSelectedNetwork()
  return (
    <Sheet style={tw('pt-3')}>
      <Text role="heading" type={TextType.DisplaySmall} label={strings('receive_token.title')} twClassName="text-center" />
      <Text
        type={TextType.BodyMedium}
        label={strings('receive_token.scan_address')}
        twClassName="mt-2 text-center text-secondary"
      />
      <View
        role="img"
        aria-label={address}
        style={[tw('my-5 p-2 self-center rounded-lg'), { backgroundColor: AppColors.bgQuaternary }]}
      >
        <QrCode text={address} size={useIsTight() ? 160 : 200} />
      </View>
      <Network network={network} logoSize={24} type={TextType.BodyMediumBold} style={tw('self-center mb-3')} />
      <AddressLine
        isWhole
        type={TextType.BodyMedium}
        iconColor={accentPrimary}
        style={tw('mb-5 px-4 py-2 gap-2 justify-center rounded-lg border bg-quiet border-line')}
      />
      <Button title={strings('receive_token.done')} onPress={() => answer()} />
    </Sheet>
  )
}
