import { View } from 'react-native'
import { selectedAccountIdSelector, selectedChainIdSelector } from '@/data/engine/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { AvatarView } from '@/ui/pictures/AvatarView'
import { DashedDivider } from '@/ui/cards/Divider'
import { Icon } from '@/ui/icons/Icon'
import { SettingsRow } from '@/ui/cards/SettingsRow'
import type { Question } from '@/ui/sheets/askInSheet'
import { Sheet } from '@/ui/sheets/Sheet'
import { Text, useIsTight } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { exportKey, exportPhrase } from './accounts/exportSecret'
import { useAccount } from './accounts/useAccount'
import { AddressLine } from './AddressLine'
import { Network } from './Network'

/** The selected account, with buttons that export its private key and its secret phrase: `askInSheet(AccountSettings)`. */
export function AccountSettings({ answer }: Question<void>) {
  const tw = useClasses()
  const { iconSecondary } = useAppColor()
  const isTight = useIsTight()
  const chainId = useAppSelector(selectedChainIdSelector)
  const { name, avatar, network, isMultiChain } = useAccount(useAppSelector(selectedAccountIdSelector))

  /** Closes this sheet before the next page or sheet opens. */
  const leaveFor = (next: () => Promise<void>) => () => {
    answer()
    void next()
  }
  return (
    <Sheet title={strings('account.wallet_setting')}>
      <View style={tw('flex-row items-center gap-3')}>
        <AvatarView avatar={avatar || <Icon name="IconMascot" size={48} />} />
        <View style={tw('flex-1')}>
          <Text type={TextType.BodyLargeBold} numberOfLines={1} label={name} />
          <Text
            type={TextType.BodySmall}
            twClassName="text-secondary"
            label={strings(isMultiChain ? 'account.multi_chain' : 'account.single_chain')}
          />
        </View>
      </View>
      <View
        style={[tw('min-h-12 my-4 px-3 py-2 flex-row flex-wrap items-center rounded-lg bg-quiet'), { columnGap: 12, rowGap: 8 }]}
      >
        <Network network={network} logoSize={24} style={tw('grow')} />
        {!isTight && <DashedDivider type="VERTICAL" style={tw('h-6')} />}
        <AddressLine type={TextType.BodyMedium} iconColor={iconSecondary} />
      </View>
      <SettingsRow
        icon="IconPrivateKey"
        title={strings('account.export_private_key')}
        onPress={leaveFor(() => exportKey(isMultiChain ? undefined : chainId))}
      />
      {isMultiChain && (
        <>
          <DashedDivider />
          <SettingsRow icon="IconSeedPhrase" title={strings('account.export_seed_phrase')} onPress={leaveFor(exportPhrase)} />
        </>
      )}
    </Sheet>
  )
}
