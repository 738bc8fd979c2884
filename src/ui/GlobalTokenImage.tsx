import { Icon } from './icons/Icon'
import { Image } from './Image'
import { useAppColor } from './theme/theme'

/** The round logo of a token or chain, or a sign for one that has none. */
export function GlobalTokenImage({ uri, size = 24 }: { uri?: string; size?: number }) {
  const { iconPrimary } = useAppColor()
  return (
    <Image
      isSmallImage
      uri={uri}
      placeholder={<Icon name="IconLogoBlockchain" size={size} color={iconPrimary} />}
      style={{ width: size, height: size, borderRadius: size / 2 }}
    />
  )
}
