import { Icon } from '@/ui/icons/Icon'
import { Image } from './Image'

/** The round picture of an address, or a drawing for one that has none. */
export const AddressAvatar = ({ uri, size = 24 }: { uri?: string; size?: number }) => (
  <Image
    isTrusted
    isSmallImage
    uri={uri}
    placeholder={<Icon name="DefaultAddressPageAvatar" size={size} />}
    style={{ width: size, height: size, borderRadius: size / 2 }}
  />
)
