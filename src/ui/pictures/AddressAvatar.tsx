import { Icon } from '@/ui/icons/Icon'
import { Image } from './Image'

type Props = {
  uri?: string
  size?: number
  /** False for a picture that another user has chosen. */
  isTrusted?: boolean
}

/** The round picture of an address, or a default one. */
export const AddressAvatar = ({ uri, size = 24, isTrusted = true }: Props) => (
  <Image
    isTrusted={isTrusted}
    isSmallImage
    uri={uri}
    placeholder={<Icon name="DefaultAddressPageAvatar" size={size} />}
    style={{ width: size, height: size, borderRadius: size / 2 }}
  />
)
