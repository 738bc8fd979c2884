import { View } from 'react-native'
import { AppRoute } from '@/config/routes'
import { selectedAccountIdSelector } from '@/data/engine/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { isPasscodeChangedSelector } from '@/data/wallet/selectors'
import { strings } from '@/i18n/strings'
import { analytics } from '@/platform/analytics'
import { openBackup } from '@/screens/backup/openBackup'
import { useAccount } from '@/screens/wallet/accounts/useAccount'
import { Icon, type IconName } from '@/ui/icons/Icon'
import { navigate } from '@/ui/navigation'
import { Text } from '@/ui/Text'
import { TextType } from '@/ui/TextType'
import { useAppColor, useClasses } from '@/ui/theme/theme'
import { Touchable } from '@/ui/Touchable'

/** What leaves the coins unsafe. Each goes once it is mended. */
export function Warnings() {
  const tw = useClasses()
  const { isBackedUp } = useAccount(useAppSelector(selectedAccountIdSelector))
  const hasOwnPasscode = useAppSelector(isPasscodeChangedSelector)
  if (isBackedUp && hasOwnPasscode) return null
  const backUp = async () => {
    if (await openBackup()) analytics.event('button_click', { id: 'button-backup-wallet', name: 'Backup wallet' })
  }
  return (
    <View style={tw('flex-row gap-3')}>
      {!isBackedUp && <Warning icon="IconWalletActive" title={strings('main.backup_wallet')} onPress={() => void backUp()} />}
      {!hasOwnPasscode && (
        <Warning
          icon="IconChangePasscode"
          title={strings('wallet.setup_passcode')}
          onPress={() => navigate(AppRoute.CHANGE_PASSCODE, {})}
        />
      )}
    </View>
  )
}

function Warning({ icon, title, onPress }: { icon: IconName; title: string; onPress: () => void }) {
  const tw = useClasses()
  const { iconSecondary, criticalPrimary } = useAppColor()
  return (
    <Touchable
      aria-label={title}
      onPress={onPress}
      style={tw('flex-1 h-8 px-2 flex-row items-center gap-1 rounded-lg bg-criticalSecondary')}
    >
      <Icon name={icon} size={20} color={criticalPrimary} />
      <Text type={TextType.BodySmall} label={title} numberOfLines={1} twClassName="flex-1" />
      <Icon name="IconArrowRight" size={16} color={iconSecondary} />
    </Touchable>
  )
}
