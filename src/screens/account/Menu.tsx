import { AppRoute } from '@/config/routes'
import { languageSelector } from '@/data/language/slice'
import { amountClaimableQuestsSelector } from '@/data/user/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { isPasscodeChangedSelector } from '@/data/wallet/selectors'
import { strings } from '@/i18n/strings'
import { navigate } from '@/ui/navigation'
import { SettingsCard } from '@/ui/cards/SettingsCard'
import { SettingsRow } from '@/ui/cards/SettingsRow'
import { askInSheet } from '@/ui/sheets/askInSheet'
import { LanguageSheet } from './LanguageSheet'
import { ThemeSheet, useThemeName } from './ThemeSheet'

const to = (route: AppRoute) => () => navigate(route, {} as never)

/** All settings, and links to points, referrals and other programs. */
export function Menu() {
  const claimable = useAppSelector(amountClaimableQuestsSelector)
  const hasOwnPasscode = useAppSelector(isPasscodeChangedSelector)
  const language = useAppSelector(languageSelector)
  const theme = useThemeName()
  return (
    <>
      <SettingsCard title={strings('account.profile')}>
        <SettingsRow
          icon="IconVTRPoint"
          title={strings('setting.account_credit')}
          badge={claimable}
          onPress={to(AppRoute.MY_POINTS)}
        />
        <SettingsRow icon="IconFill3PeopleConnect" title={strings('setting.referral_program')} onPress={to(AppRoute.REFERRAL)} />
        <SettingsRow icon="IconProfile" title={strings('setting.edit_profile')} onPress={to(AppRoute.EDIT_PROFILE)} />
        <SettingsRow
          icon="IconChangePasscode"
          title={strings('setting.passcode_n_biometric')}
          onPress={to(hasOwnPasscode ? AppRoute.PASSCODE_N_BIOMETRICS : AppRoute.CHANGE_PASSCODE)}
        />
      </SettingsCard>
      <SettingsCard title={strings('account.features')}>
        <SettingsRow
          icon="IconFillAirdropCrypto"
          title={strings('airdrop_program.title')}
          onPress={to(AppRoute.AIRDROP_PROGRAM)}
        />
        <SettingsRow
          icon="Icon24FillPartnerIntegration"
          title={strings('partner_integration.title')}
          onPress={to(AppRoute.PARTNER_INTEGRATION)}
        />
        <SettingsRow
          icon="IconWalletConnect"
          title={strings('walletconnect_sessions.title')}
          onPress={to(AppRoute.WALLETCONNECT_SESSIONS)}
        />
        <SettingsRow icon="IconApiIntegration" title={strings('api_integration.title')} onPress={to(AppRoute.API_INTEGRATION)} />
      </SettingsCard>
      <SettingsCard title={strings('account.settings')}>
        <SettingsRow
          icon="IconGlobe"
          title={strings('setting.language')}
          value={strings(`language.${language}`)}
          onPress={() => void askInSheet(LanguageSheet)}
        />
        <SettingsRow
          icon="IconTheme"
          title={strings('setting.theme')}
          value={theme}
          onPress={() => void askInSheet(ThemeSheet)}
        />
        <SettingsRow icon="IconFillBell" title={strings('setting.notification')} onPress={to(AppRoute.NOTIFICATION_SETTING)} />
        <SettingsRow
          icon="IconHelpNSupport"
          title={strings('setting.help_and_support')}
          onPress={to(AppRoute.HELP_AND_SUPPORT)}
        />
        <SettingsRow icon="IconDebug" title={strings('setting.debug')} onPress={to(AppRoute.DEBUG)} />
        <SettingsRow icon="IconAboutApp" title={strings('setting.about')} onPress={to(AppRoute.ABOUT)} />
      </SettingsCard>
    </>
  )
}
