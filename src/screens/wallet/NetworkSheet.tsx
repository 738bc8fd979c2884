import { View } from 'react-native'
import { AppRoute } from '@/config/routes'
import { EKeyringType } from '@/data/engine/records'
import { engineSelector } from '@/data/engine/selectors'
import type { RpcEntry } from '@/data/general/records'
import { useAppSelector } from '@/data/useAppSelector'
import { strings, type TextKey } from '@/i18n/strings'
import { Button } from '@/ui/press/Button'
import { navigate } from '@/ui/navigation'
import type { Question } from '@/ui/sheets/askInSheet'
import { NetworkModal } from '@/ui/sheets/NetworkModal'
import { Sheet } from '@/ui/sheets/Sheet'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { Network } from './Network'

type Props = Question<RpcEntry | undefined> & { titleKey?: TextKey }

/**
 * Asks for one of the networks that the selected account can use. If the account only works on one network, the sheet explains
 * that instead.
 */
export function NetworkSheet({ titleKey = 'wallet.select_network', answer }: Props) {
  const title = strings(titleKey)
  const { selectedKeyringType, selectedChainId } = useAppSelector(engineSelector)
  const { RPCs, customRPCs } = useAppSelector(({ general }) => general)
  const networks = [...RPCs, ...customRPCs]
  if (selectedKeyringType === EKeyringType.MULTI_CHAIN)
    return <NetworkModal title={title} networks={networks} selectedChainId={selectedChainId} onNetworkPress={answer} />
  return (
    <OnlyNetwork
      title={title}
      network={networks.find(({ chain_id }) => chain_id === selectedChainId)}
      onLeave={() => answer(undefined)}
    />
  )
}

function OnlyNetwork({ title, network, onLeave }: { title: string; network?: RpcEntry; onLeave: () => void }) {
  const tw = useClasses()
  const create = () => {
    onLeave()
    navigate(AppRoute.ADD_ACCOUNT)
  }
  return (
    <Sheet title={title}>
      <View style={tw('p-4 gap-4 rounded-lg bg-negativeSecondary')}>
        <Text type={TextType.BodyMedium} label={strings('account.single_chain_explain')} />
        <Button title={strings('wallet.create_a_wallet')} size="medium" onPress={create} />
      </View>
      <View style={tw('mt-4 p-3 rounded-lg border border-accentPrimary bg-quiet')}>
        <Network network={network} type={TextType.BodyLarge} />
      </View>
    </Sheet>
  )
}
