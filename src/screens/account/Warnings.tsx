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

/** Warns of a missing backup and a missing passcode, until the user has added them. */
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
