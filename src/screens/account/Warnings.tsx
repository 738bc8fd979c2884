import { View } from 'react-native'
import { AppRoute } from '@/config/routes'
import { selectedAccountIdSelector } from '@/data/engine/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { isPasscodeChangedSelector } from '@/data/wallet/selectors'
import { strings } from '@/i18n/strings'
import { BackupReminder } from '@/screens/backup/BackupReminder'
import { useAccount } from '@/screens/wallet/accounts/useAccount'
import { navigate } from '@/ui/navigation'
import { useClasses } from '@/ui/theme/theme'
import { WarningRow } from '@/ui/cards/WarningRow'

/** What leaves the coins unsafe. Each goes once it is mended. */
export function Warnings() {
  const tw = useClasses()
  const { isBackedUp } = useAccount(useAppSelector(selectedAccountIdSelector))
  const hasOwnPasscode = useAppSelector(isPasscodeChangedSelector)
  if (isBackedUp && hasOwnPasscode) return null
  return (
    <View style={tw('flex-row gap-3')}>
      {!isBackedUp && <BackupReminder isHalf />}
      {!hasOwnPasscode && (
        <WarningRow
          isHalf
          icon="IconChangePasscode"
          title={strings('wallet.setup_passcode')}
          onPress={() => navigate(AppRoute.CHANGE_PASSCODE)}
        />
      )}
    </View>
  )
}
