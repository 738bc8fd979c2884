import { ScrollView } from 'react-native'
import { useAppSelector } from '@/data/useAppSelector'
import { isPasscodeChangedSelector } from '@/data/wallet/selectors'
import { strings } from '@/i18n/strings'
import { SettingsCard } from '@/ui/cards/SettingsCard'
import { useClasses } from '@/ui/theme/theme'
import { TitledPage } from '@/ui/pages/TitledPage'
import { BiometricsRow } from './BiometricsRow'
import { PasscodeRow } from './PasscodeRow'

/** Settings for unlocking the wallet, by passcode or by face or fingerprint. */
export function PasscodeSettings() {
  const tw = useClasses()
  const hasOwnPasscode = useAppSelector(isPasscodeChangedSelector)
  return (
    <TitledPage title={strings('setting.passcode')}>
      <ScrollView contentContainerStyle={tw('p-4')}>
        <SettingsCard>
          <PasscodeRow />
          {hasOwnPasscode && <BiometricsRow />}
        </SettingsCard>
      </ScrollView>
    </TitledPage>
  )
}
