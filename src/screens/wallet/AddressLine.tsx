import type { ColorValue, StyleProp, ViewStyle } from 'react-native'
import { selectedAddressSelector } from '@/data/engine/selectors'
import { useCopy } from '@/data/toast/useCopy'
import { useAppSelector } from '@/data/useAppSelector'
import { renderShortAddress } from '@/lib/address'
import { Icon } from '@/ui/icons/Icon'
import { Text, useIsTight } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/press/Touchable'

type Props = {
  type?: (typeof TextType)[keyof typeof TextType]
  iconColor?: ColorValue
  /** Shows the full address on two lines of equal length, so that the user can compare it. */
  isWhole?: boolean
  style?: StyleProp<ViewStyle>
}

const halvesOf = (address: string) => {
  const half = Math.ceil(address.length / 2)
  return `${address.slice(0, half)}\n${address.slice(half)}`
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
        <Text type={type} label={halvesOf(address)} numberOfLines={2} adjustsFontSizeToFit twClassName="shrink text-center" />
      ) : (
        <Text type={type} label={shown} numberOfLines={1} adjustsFontSizeToFit twClassName="shrink" />
      )}
      <Icon name="IconCopy" size={16} color={iconColor ?? iconPrimary} style={iconColor ? undefined : { opacity: 0.7 }} />
    </Touchable>
  )
}
