import { strings } from '@/i18n/strings'
import { Button } from '@/ui/Button'
import { Space } from '@/ui/Space'
import { Text } from '@/ui/Text'
import type { Question } from './askInSheet'
import { Sheet } from './Sheet'

/** Keys, so that an open notice follows the language; what is no key is shown as it is. */
type Props = Question<void> & { title: string; text: string }

/** Tells something that the user must have seen: `askInSheet(NoticeSheet, { title, text })`. */
export function NoticeSheet({ title, text, answer }: Props) {
  return (
    <Sheet title={strings(title)}>
      <Text label={strings(text)} />
      <Space height={24} />
      <Button title={strings('walletconnect_alert_ios.ok')} onPress={() => answer()} />
    </Sheet>
  )
}
