import { strings, type TextKey, type Wording, wordingOf } from '@/i18n/strings'
import { Button } from '@/ui/press/Button'
import { Space } from '@/ui/cards/Space'
import { Text } from '@/ui/text/Text'
import type { Question } from './askInSheet'
import { Sheet } from './Sheet'

type Props = Question<void> & { title: TextKey; text: Wording }

/** Shows a message that the user must see: `askInSheet(NoticeSheet, { title, text })`. */
export function NoticeSheet({ title, text, answer }: Props) {
  return (
    <Sheet title={strings(title)}>
      <Text label={wordingOf(text)} />
      <Space height={24} />
      <Button isHarmless title={strings('walletconnect_alert_ios.ok')} onPress={() => answer()} />
    </Sheet>
  )
}
