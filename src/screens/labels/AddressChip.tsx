import { shortenDisplayText } from '@/lib/texts'
import { Chip } from '@/ui/cards/Chip'

/** A shortened address. The fixed width lines up the chips of a list, whatever digits they show. */
export const AddressChip = ({ address }: { address: string }) => (
  <Chip label={shortenDisplayText(address, 12)} style={{ width: 96, paddingHorizontal: 4, justifyContent: 'center' }} />
)
