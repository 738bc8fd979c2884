import { strings, type TextKey, type Wording, wordingOf } from '@/i18n/strings'
import { DuoButton } from '@/ui/press/DuoButton'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import type { Question } from './askInSheet'
import { Sheet } from './Sheet'

type Props = Question<boolean> & { title: TextKey; content: Wording; confirmText: TextKey; cancelText?: TextKey }

/**
 * `if (await askInSheet(ConfirmationModal, { title, content, confirmText })) ...`: true only if the user pressed the confirm
 * button.
 */
export const ConfirmationModal = ({ title, content, confirmText, cancelText = 'general.cancel', answer }: Props) => (
  <Sheet title={strings(title)}>
    <Text type={TextType.BodyMedium} twClassName="mt-2 mb-6 text-center" label={wordingOf(content)} />
    <DuoButton
      cancelTitle={strings(cancelText)}
      onCancel={() => answer(false)}
      confirmTitle={strings(confirmText)}
      onConfirm={() => answer(true)}
    />
  </Sheet>
)
