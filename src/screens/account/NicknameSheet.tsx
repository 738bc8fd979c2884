import { ToastTypes } from '@/config/toastTypes'
import { selectedAddressSelector } from '@/data/engine/selectors'
import { tellOutcome } from '@/data/toast/slice'
import { useAppDispatch, useAppSelector } from '@/data/useAppSelector'
import { checkNicknameExists, updateUserInfo } from '@/data/user/requests'
import { userInfoSelector } from '@/data/user/selectors'
import { strings } from '@/i18n/strings'
import { validateName } from '@/lib/texts'
import { outcomeOf } from '@/store/runner'
import type { Question } from '@/ui/sheets/askInSheet'
import { Sheet } from '@/ui/sheets/Sheet'
import { ProfileField } from './ProfileField'

/** Gives the user another name: `askInSheet(NicknameSheet)`. */
export function NicknameSheet({ answer }: Question<void>) {
  const dispatch = useAppDispatch()
  const { userInfo } = useAppSelector(userInfoSelector)
  const wallet_address = useAppSelector(selectedAddressSelector)
  const save = async (nickname: string) => {
    if (!validateName(nickname)) return strings('account.invalid_nickname')
    const check = await outcomeOf(dispatch(checkNicknameExists({ nickname })))
    if (check.as !== 'done') return strings('general.some_things_wrong')
    if (!check.record) return strings('account.nickname_already_exists')
    if (!answer()) return undefined // Closing the sheet took it back.
    const change = await outcomeOf(dispatch(updateUserInfo({ wallet_address, nickname })))
    const [type, message] =
      change.as === 'done'
        ? ([ToastTypes.SUCCESS, 'account.nickname_has_been_updated_successfully'] as const)
        : ([ToastTypes.ERROR, 'general.some_things_wrong'] as const)
    dispatch(tellOutcome({ type, message: strings(message) }))
    return undefined
  }
  return (
    <Sheet title={strings('account.edit_username')}>
      <ProfileField label={strings('account.edit_username')} stored={userInfo?.nickname} save={save} />
    </Sheet>
  )
}
