import { nameOrShortAddress } from '@/lib/address'
import { AddressAvatar } from '@/ui/pictures/AddressAvatar'
import { Chip } from '@/ui/cards/Chip'
import { Icon } from '@/ui/icons/Icon'
import { useAppColor } from '@/ui/theme/theme'

/** An address, or the name that it is known by. */
export function AddressChip({ address, logo_url }: { address: string; logo_url?: string }) {
  const { iconSecondary } = useAppColor()
  return (
    <Chip label={nameOrShortAddress(address)} before={<AddressAvatar uri={logo_url} size={18} />} style={{ width: 150 }}>
      <Icon name="IconArrowRight" size={16} color={iconSecondary} style={{ marginLeft: 'auto' }} />
    </Chip>
  )
}
