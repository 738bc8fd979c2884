import type { ColorValue } from 'react-native'
import { Icon } from './icons/Icon'
import { Image } from './Image'
import { useAppColor } from './theme/theme'

/** The round logo of a token or chain, or a sign for one that has none, in a `color` for its ground. */
export function GlobalTokenImage({ uri, size = 24, color }: { uri?: string; size?: number; color?: ColorValue }) {
  const { iconPrimary } = useAppColor()
  return (
    <Image
      isSmallImage
      uri={uri}
      placeholder={<Icon name="IconLogoBlockchain" size={size} color={color ?? iconPrimary} />}
      style={{ width: size, height: size, borderRadius: size / 2 }}
    />
  )
}
