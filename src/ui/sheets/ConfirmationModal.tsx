import { strings } from '@/i18n/strings'
import { DuoButton } from '@/ui/DuoButton'
import { Text } from '@/ui/Text'
import { TextType } from '@/ui/TextType'
import type { Question } from './askInSheet'
import { Sheet } from './Sheet'

/** Keys, so that an open question follows the language; what is no key is shown as it is. */
type Props = Question<boolean> & { title: string; content: string; confirmText: string; cancelText?: string }

/** `if (await askInSheet(ConfirmationModal, { title, content, confirmText })) ...`: true for the right button alone. */
export const ConfirmationModal = ({ title, content, confirmText, cancelText = 'general.cancel', answer }: Props) => (
  <Sheet title={strings(title)}>
    <Text type={TextType.BodyMedium} twClassName="mt-2 mb-6 text-center" label={strings(content)} />
    <DuoButton
      cancelTitle={strings(cancelText)}
      onCancel={() => answer(false)}
      confirmTitle={strings(confirmText)}
      onConfirm={() => answer(true)}
    />
  </Sheet>
)
