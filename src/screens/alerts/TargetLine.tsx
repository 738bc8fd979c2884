import { View } from 'react-native'
import { OnchainAlertType } from '@/data/alerts/records'
import { AddressChip } from '@/screens/labels/AddressChip'
import { countAddresses } from '@/screens/labels/countAddresses'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import type { Watched } from './formFor'
import { TargetPicture } from './TargetPicture'

type Props = { target: Watched; pictureSize?: number; nameType?: (typeof TextType)[keyof typeof TextType] }

/** A token, a label or an entity in one line. */
export function TargetLine({ target, pictureSize, nameType = TextType.BodyMediumSemiBold }: Props) {
  const tw = useClasses()
  const { alert_type, alert_target, alert_target_name, addressCount } = target
  const name = alert_type === OnchainAlertType.ALERT_TOKEN ? alert_target : alert_target_name
  return (
    <View style={tw('flex-row items-center gap-2 min-h-8')}>
      <TargetPicture target={target} size={pictureSize} />
      <View style={tw('flex-1')}>
        <Text type={nameType} label={name} numberOfLines={1} />
        {addressCount !== undefined && (
          <Text type={TextType.BodySmall} label={countAddresses(addressCount)} twClassName="text-secondary" />
        )}
      </View>
      {alert_type === OnchainAlertType.ALERT_WALLET && <AddressChip address={alert_target} />}
    </View>
  )
}
