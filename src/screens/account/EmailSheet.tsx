import { useState } from 'react'
import { View } from 'react-native'
import { useAppSelector } from '@/data/useAppSelector'
import { userInfoSelector } from '@/data/user/selectors'
import { strings, type TextKey } from '@/i18n/strings'
import { validateEmail } from '@/lib/texts'
import { Icon } from '@/ui/icons/Icon'
import type { Question } from '@/ui/sheets/askInSheet'
import { Sheet } from '@/ui/sheets/Sheet'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { ProfileField } from './ProfileField'

/** Asks for a new email address: `const email = await askInSheet(EmailSheet)`. The caller saves it. */
export function EmailSheet({ answer }: Question<string>) {
  const tw = useClasses()
  const { userInfo } = useAppSelector(userInfoSelector)
  const [field, setField] = useState<{ value: string; fault?: TextKey }>({ value: userInfo?.email ?? '' })
  const save = () => {
    const { value } = field
    const isCurrent = value === userInfo?.email
    const fault = !validateEmail(value) ? 'account.invalid_email' : isCurrent ? 'account.cannot_save_current_email' : undefined
    if (fault) setField({ value, fault })
    else answer(value)
  }
  return (
    <Sheet>
      <View style={tw('items-center pt-4 pb-6')}>
        <Icon name="IconUpdateEmail" size={48} />
        <Text
          role="heading"
          type={TextType.HeadingXLarge}
          label={strings('account.update_email')}
          twClassName="mt-3 text-center"
        />
        <Text
          type={TextType.BodyMedium}
          label={strings('account.update_user_info_content')}
          twClassName="mt-1 text-center text-secondary"
        />
      </View>
      <ProfileField
        label={strings('account.update_email')}
        type="email"
        field={{ value: field.value, error: field.fault && strings(field.fault) }}
        setField={({ value }) => setField({ value })}
        onSave={save}
      />
    </Sheet>
  )
}
