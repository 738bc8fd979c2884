import { AppRoute } from '@/config/routes'
import { useAppSelector } from '@/data/useAppSelector'
import { isPasscodeChangedSelector } from '@/data/wallet/selectors'
import { strings } from '@/i18n/strings'
import type { IconName } from '@/ui/icons/Icon'
import { navigate } from '@/ui/navigation'
import { SettingsRow } from '@/ui/cards/SettingsRow'

/** Opens the page that changes the passcode, or sets the user's first one. */
export function PasscodeRow({ icon }: { icon?: IconName }) {
  const hasOwnPasscode = useAppSelector(isPasscodeChangedSelector)
  const title = strings(hasOwnPasscode ? 'setting.change_passcode' : 'create_passcode.set_up_passcode')
  return <SettingsRow icon={icon} title={title} onPress={() => navigate(AppRoute.CHANGE_PASSCODE)} />
}
