import { type StyleProp, View, type ViewStyle } from 'react-native'
import { Icon } from '@/ui/icons/Icon'
import { Image } from '@/ui/pictures/Image'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'

type Props = {
  /** Without a network, only the app's own logo is shown. */
  network?: { name?: string; logo_url?: string }
  logoSize?: number
  type?: (typeof TextType)[keyof typeof TextType]
  style?: StyleProp<ViewStyle>
}

/** The logo and the name of a chain. */
export const Network = ({ network, logoSize = 32, type = TextType.BodySmall, style }: Props) => (
  <View style={[{ flexDirection: 'row', alignItems: 'center', gap: 4, flexShrink: 1 }, style]}>
    <Image
      isTrusted
      isSmallImage
      uri={network?.logo_url}
      placeholder={<Icon name="IconLogoVTR" size={logoSize} />}
      style={{ width: logoSize, height: logoSize, borderRadius: logoSize / 2 }}
    />
    <Text type={type} numberOfLines={1} twClassName="shrink" label={network?.name} />
  </View>
)
