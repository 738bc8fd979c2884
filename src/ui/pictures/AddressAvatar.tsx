import { Icon } from '@/ui/icons/Icon'
import { Image } from './Image'

type Props = {
  uri?: string
  size?: number
  /** False for a picture that somebody has chosen himself. */
  isTrusted?: boolean
}

/** The round picture of an address, or a drawing for one that has none. */
export const AddressAvatar = ({ uri, size = 24, isTrusted = true }: Props) => (
  <Image
    isTrusted={isTrusted}
    isSmallImage
    uri={uri}
    placeholder={<Icon name="DefaultAddressPageAvatar" size={size} />}
    style={{ width: size, height: size, borderRadius: size / 2 }}
  />
)
