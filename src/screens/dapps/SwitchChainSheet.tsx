import { View } from 'react-native'
import { EKeyringType } from '@/data/engine/records'
import { engineSelector } from '@/data/engine/selectors'
import { userInfoSelector } from '@/data/user/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { renderShortAddress } from '@/lib/address'
import { Icon } from '@/ui/icons/Icon'
import { Image } from '@/ui/pictures/Image'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { type DappQuestion, DappSheet } from './DappSheet'
import { useNetwork, useSelectedNetwork } from '@/screens/wallet/useNetwork'

/** Lets a dapp select another chain for the whole wallet. */
export function SwitchChainSheet(question: DappQuestion) {
  const tw = useClasses()
  const { userInfo } = useAppSelector(userInfoSelector)
  const { selectedAddress = '', selectedKeyringType } = useAppSelector(engineSelector)
  const isBound = selectedKeyringType === EKeyringType.SINGLE_CHAIN
  const account = `${userInfo?.nickname ?? ''} (${renderShortAddress(selectedAddress)})`.trim()
  return (
    <DappSheet
      {...question}
      hidesNetwork
      heading={strings('injected.switch_network_content')}
      text={strings('injected.switch_network_detail', { account })}
      cancelTitle={strings('injected.cancel')}
      confirmTitle={strings('injected.switch_network')}
      disableConfirm={isBound}
    >
      <View style={tw('w-full p-3 flex-row items-center rounded-lg bg-quiet')}>
        <Chain network={useSelectedNetwork()} />
        <Icon name="IconArrowRightCircle" size={25} color={useAppColor().iconPrimary} />
        <Chain network={useNetwork(question.chainId)} />
      </View>
      {isBound && <Text twClassName="text-center text-negativePrimary" label={strings('injected.single_chain_account')} />}
    </DappSheet>
  )
}

const Chain = ({ network }: { network?: { name?: string; logo_url?: string } }) => (
  <View style={{ flex: 1, alignItems: 'center', gap: 8 }}>
    <Image isTrusted isSmallImage uri={network?.logo_url} style={{ width: 56, height: 56, borderRadius: 28 }} />
    <Text type={TextType.BodyMedium} numberOfLines={1} label={network?.name} />
  </View>
)
