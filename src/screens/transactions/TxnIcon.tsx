import { Icon } from '@/ui/icons/Icon'
import { useAppColor } from '@/ui/theme/theme'

/** The icon between the sender and the recipient of a transaction. */
export const TxnIcon = ({ txn_type }: { txn_type: string }) => (
  <Icon name={txn_type === 'Swap' ? 'Icon16Swap' : 'IconArrowRightCircle'} size={14} color={useAppColor().iconPrimary} />
)
