import { View } from 'react-native'
import { selectedAddressSelector } from '@/data/engine/selectors'
import { userInfoSelector } from '@/data/user/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { renderShortAddress } from '@/lib/address'
import { AvatarView } from '@/ui/pictures/AvatarView'
import { Icon } from '@/ui/icons/Icon'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

/** The account that the request is about. */
export function Owner() {
  const tw = useClasses()
  const { userInfo: { avatar, nickname } = {} } = useAppSelector(userInfoSelector)
  const address = useAppSelector(selectedAddressSelector)
  return (
    <View style={tw('w-full p-3 flex-row items-center gap-3 rounded-lg bg-quiet')}>
      <AvatarView size={48} avatar={avatar || <Icon name="IconMascot" size={48} />} />
      <View style={{ flexShrink: 1 }}>
        {nickname ? <Text type={TextType.BodyMediumBold} numberOfLines={1} label={nickname} /> : null}
        <Text type={TextType.BodyMedium} numberOfLines={1} twClassName="text-secondary" label={renderShortAddress(address, 9)} />
      </View>
    </View>
  )
}
