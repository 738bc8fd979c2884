import { useState } from 'react'
import { ScrollView, View } from 'react-native'
import { useCopy } from '@/data/toast/useCopy'
import { strings } from '@/i18n/strings'
import { clipboard } from '@/platform/clipboard'
import { useWhenLocked } from '@/screens/lock/useWhenLocked'
import { useNetwork } from '@/screens/wallet/useNetwork'
import { Network } from '@/screens/wallet/Network'
import { Button } from '@/ui/press/Button'
import { Secret } from '@/ui/Secret'
import type { Question } from '@/ui/sheets/askInSheet'
import { ReadOn } from '@/ui/sheets/ReadOn'
import { Sheet } from '@/ui/sheets/Sheet'
import { useReading } from '@/ui/sheets/useReading'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'

type Props = Question<void> & {
  secret: string
  /** The chain of a private key. A secret phrase works on all chains. */
  chainId?: number
}

/** Shows a private key or a secret phrase, with a warning, until the wallet locks. */
export function SecretSheet({ secret, chainId, answer }: Props) {
  const tw = useClasses()
  const copy = useCopy(clipboard.copySecret)
  const [isOver, setOver] = useState(false)
  const { scrolling, hasMore, readOn } = useReading()
  useWhenLocked(() => {
    setOver(true)
    answer()
  })
  const network = useNetwork(chainId)
  const kind = chainId ? 'private_key' : 'seed_phrase'
  return (
    <Sheet title={strings(`account.${kind}`)}>
      <ScrollView {...scrolling}>
        <Text type={TextType.BodyMedium} twClassName="text-center text-critical" label={strings(`account.${kind}_warning`)} />
        {chainId ? <Network network={network} logoSize={24} style={tw('self-center mt-3')} /> : null}
        <View style={tw('my-4 p-4 gap-3 rounded-lg border border-line')}>
          <Secret isOver={isOver}>
            <Text type={TextType.BodyLarge} twClassName="text-center" label={secret} />
          </Secret>
          <Button tone="text" size="small" title={strings('general.copy')} onPress={() => copy(secret)} />
        </View>
      </ScrollView>
      {hasMore && (
        <View style={tw('mb-3')}>
          <ReadOn onPress={readOn} />
        </View>
      )}
      <Button title={strings('general.done')} onPress={() => answer()} />
    </Sheet>
  )
}
