import { SpreadRow } from '@/ui/cards/SpreadRow'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { AddressChip } from './AddressChip'

/** A label's name and its address. */
export const NamedAddress = ({ name, address }: { name: string; address: string }) => (
  <SpreadRow style={{ flex: 1 }}>
    <Text type={TextType.BodyMediumSemiBold} label={name} twClassName="shrink" />
    <AddressChip address={address} />
  </SpreadRow>
)
