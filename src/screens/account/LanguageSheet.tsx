import { selectedAddressSelector } from '@/data/engine/selectors'
import { supportedLanguagesSelector } from '@/data/general/selectors'
import { languageSelector } from '@/data/language/slice'
import { updateUserInfo } from '@/data/user/requests'
import { useAppSelector } from '@/data/useAppSelector'
import { isSupported } from '@/i18n/language'
import { strings } from '@/i18n/strings'
import { useSubmit } from '@/screens/useSubmit'
import type { Question } from '@/ui/sheets/askInSheet'
import { DropDownModal } from '@/ui/sheets/DropDownModal'

/** The language is saved in the user's profile. The app switches to it once the back end has accepted the change. */
export function LanguageSheet({ answer }: Question<void>) {
  const { submit } = useSubmit()
  const current = useAppSelector(languageSelector)
  const supported = useAppSelector(supportedLanguagesSelector).filter(isSupported)
  const wallet_address = useAppSelector(selectedAddressSelector)
  const change = (lang: string) =>
    submit(updateUserInfo({ wallet_address, lang }), { failed: () => strings('setting.language_refused') })
  return (
    <DropDownModal
      title={strings('setting.language')}
      items={supported.length ? supported : [current]}
      textOf={(language) => strings(`language.${language}`)}
      isSelected={(language) => language === current}
      onPress={(lang) => {
        if (lang !== current) void change(lang)
        answer()
      }}
    />
  )
}
