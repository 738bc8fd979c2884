import { useState } from 'react'
import { selectedAddressSelector } from '@/data/engine/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { checkNicknameExists, updateUserInfo } from '@/data/user/requests'
import { userInfoSelector } from '@/data/user/selectors'
import { strings, type TextKey } from '@/i18n/strings'
import { validateName } from '@/lib/texts'
import { useSubmit } from '@/screens/useSubmit'
import type { Question } from '@/ui/sheets/askInSheet'
import { Sheet } from '@/ui/sheets/Sheet'
import { ProfileField } from './ProfileField'

const failed = () => strings('general.some_things_wrong')

/** Changes the user's name: `askInSheet(NicknameSheet)`. Closing the sheet while the name is being checked cancels the change. */
export function NicknameSheet({ answer }: Question<void>) {
  const { userInfo } = useAppSelector(userInfoSelector)
  const wallet_address = useAppSelector(selectedAddressSelector)
  const [field, setField] = useState<{ value: string; fault?: TextKey }>({ value: userInfo?.nickname ?? '' })
  const nickname = field.value
  const { submit, isSubmitting, refusal } = useSubmit(nickname, { showsRefusal: true })
  const fault = field.fault && strings(field.fault)

  const save = async () => {
    if (!validateName(nickname)) return setField({ value: nickname, fault: 'account.invalid_nickname' })
    const check = await submit(checkNicknameExists({ nickname }), { failed: undefined })
    if (!check) return undefined
    if (!check.record) return setField({ value: nickname, fault: 'account.nickname_already_exists' })
    const done = () => strings('account.nickname_has_been_updated_successfully')
    if (await submit(updateUserInfo({ wallet_address, nickname }), { done, failed })) answer()
  }
  return (
    <Sheet title={strings('account.edit_username')}>
      <ProfileField
        label={strings('account.edit_username')}
        field={{ value: nickname, error: fault ?? (refusal && failed()) }}
        setField={({ value }) => setField({ value })}
        isSaving={isSubmitting}
        onSave={() => void save()}
      />
    </Sheet>
  )
}
