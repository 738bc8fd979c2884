import type { ColorValue, StyleProp, ViewStyle } from 'react-native'
import { selectedAddressSelector } from '@/data/engine/selectors'
import { useCopy } from '@/data/toast/useCopy'
import { useAppSelector } from '@/data/useAppSelector'
import { renderShortAddress } from '@/lib/address'
import { Icon } from '@/ui/icons/Icon'
import { Text, useIsTight } from '@/ui/Text'
import { TextType } from '@/ui/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/Touchable'

type Props = {
  type?: (typeof TextType)[keyof typeof TextType]
  iconColor?: ColorValue
  /** All of it, for whoever compares it. */
  isWhole?: boolean
  style?: StyleProp<ViewStyle>
}

/** The selected account's address on the selected chain. A press copies it. */
export function AddressLine({ type = TextType.BodySmall, iconColor, isWhole, style }: Props) {
  const tw = useClasses()
  const { iconPrimary } = useAppColor()
  const copy = useCopy()
  const address = useAppSelector(selectedAddressSelector)
  const shown = useIsTight() ? renderShortAddress(address) : renderShortAddress(address, 8, 6)
  return (
    <Touchable aria-label={address} onPress={() => copy(address)} style={[tw('flex-row items-center gap-1'), style]}>
      {isWhole ? (
        <Text type={type} label={address} twClassName="shrink text-center" style={{ minWidth: 0 }} />
      ) : (
        <Text type={type} label={shown} numberOfLines={1} adjustsFontSizeToFit twClassName="shrink" />
      )}
      <Icon name="IconCopy" size={16} color={iconColor ?? iconPrimary} style={iconColor ? undefined : { opacity: 0.7 }} />
    </Touchable>
  )
}
