import { Apart } from '@/ui/cards/Apart'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { AddressChip } from './AddressChip'

/** A label's name and its address. */
export const NamedAddress = ({ name, address }: { name: string; address: string }) => (
  <Apart style={{ flex: 1 }}>
    <Text type={TextType.BodyMediumSemiBold} label={name} twClassName="shrink" />
    <AddressChip address={address} />
  </Apart>
)
