import type { ColorValue } from 'react-native'
import { Icon } from '@/ui/icons/Icon'
import { Image } from './Image'
import { useAppColor } from '@/ui/theme/theme'

type Props = {
  uri?: string
  size?: number
  color?: ColorValue
  /** The name of the token or chain, if no text beside the logo says it. */
  label?: string
}

/** The round logo of a token or chain. Without a logo, a generic icon in `color`. */
export function GlobalTokenImage({ uri, size = 24, color, label }: Props) {
  const { iconPrimary } = useAppColor()
  return (
    <Image
      isTrusted
      isSmallImage
      uri={uri}
      label={label}
      placeholder={<Icon name="IconLogoBlockchain" size={size} color={color ?? iconPrimary} />}
      style={{ width: size, height: size, borderRadius: size / 2 }}
    />
  )
}
