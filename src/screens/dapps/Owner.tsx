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

/** The account that the request is about. `isShort` puts it on one line, for small phones. */
export function Owner({ isShort = false }: { isShort?: boolean }) {
  const tw = useClasses()
  const { userInfo: { avatar, nickname } = {} } = useAppSelector(userInfoSelector)
  const address = useAppSelector(selectedAddressSelector)
  const size = isShort ? 24 : 48
  return (
    <View style={tw(`w-full flex-row items-center gap-3 rounded-lg ${isShort ? 'px-3' : 'p-3 bg-quiet'}`)}>
      <AvatarView size={size} avatar={avatar || <Icon name="IconMascot" size={size} />} />
      <View style={[{ flexShrink: 1 }, isShort && { flexDirection: 'row', gap: 8 }]}>
        {nickname ? <Text type={TextType.BodyMediumBold} numberOfLines={1} twClassName="shrink" label={nickname} /> : null}
        <Text
          type={TextType.BodyMedium}
          numberOfLines={1}
          twClassName="text-secondary"
          label={renderShortAddress(address, isShort ? 4 : 9)}
        />
      </View>
    </View>
  )
}
