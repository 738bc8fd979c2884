import { useCopy } from '@/data/toast/useCopy'
import { breakInMiddle } from '@/lib/address'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { Touchable } from '@/ui/press/Touchable'

/** Shows the whole address, because look-alikes share its beginning and end. A press copies it. */
export function WholeAddress({ address }: { address: string }) {
  const copy = useCopy()
  return (
    <Touchable aria-label={address} onPress={() => copy(address)} style={{ alignSelf: 'flex-start' }}>
      <Text type={TextType.BodySmall} label={breakInMiddle(address)} />
    </Touchable>
  )
}
