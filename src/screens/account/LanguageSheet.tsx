import { ToastTypes } from '@/config/toastTypes'
import { selectedAddressSelector } from '@/data/engine/selectors'
import { supportedLanguagesSelector } from '@/data/general/selectors'
import { languageSelector } from '@/data/language/slice'
import { tellOutcome } from '@/data/toast/slice'
import { updateUserInfo } from '@/data/user/requests'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { isSupported } from '@/i18n/language'
import { strings } from '@/i18n/strings'
import { outcomeOf } from '@/store/runner'
import type { Question } from '@/ui/sheets/askInSheet'
import { DropDownModal } from '@/ui/sheets/DropDownModal'

/** The language belongs to the profile: the app changes its own once the back end has taken it. */
export function LanguageSheet({ answer }: Question<void>) {
  const dispatch = useAppDispatch()
  const current = useAppSelector(languageSelector)
  const supported = useAppSelector(supportedLanguagesSelector).filter(isSupported)
  const wallet_address = useAppSelector(selectedAddressSelector)
  const change = async (lang: string) => {
    const { as } = await outcomeOf(dispatch(updateUserInfo({ wallet_address, lang })))
    const refused = { type: ToastTypes.ERROR, message: strings('setting.language_refused') }
    if (as === 'failed') dispatch(tellOutcome(refused))
  }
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
