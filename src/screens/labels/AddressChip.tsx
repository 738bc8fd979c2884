import { shortenDisplayText } from '@/lib/texts'
import { Chip } from '@/ui/cards/Chip'

/** The beginning of an address. In a column of rows all are of one width, whatever digits they hold. */
export const AddressChip = ({ address }: { address: string }) => (
  <Chip label={shortenDisplayText(address, 12)} style={{ width: 96, paddingHorizontal: 4, justifyContent: 'center' }} />
)
