import { strings } from '@/i18n/strings'
import { DuoButton } from '@/ui/DuoButton'
import { Text } from '@/ui/Text'
import { TextType } from '@/ui/TextType'
import type { Question } from './askInSheet'
import { Sheet } from './Sheet'

type Props = Question<boolean> & { title: string; content: string; confirmText: string; cancelText?: string }

/** `if (await askInSheet(ConfirmationModal, { title, content, confirmText })) ...`: true for the right button alone. */
export const ConfirmationModal = ({ title, content, confirmText, cancelText, answer }: Props) => (
  <Sheet title={title}>
    <Text type={TextType.BodyMedium} twClassName="mt-2 mb-6 text-center" label={content} />
    <DuoButton
      cancelTitle={cancelText ?? strings('general.cancel')}
      onCancel={() => answer(false)}
      confirmTitle={confirmText}
      onConfirm={() => answer(true)}
    />
  </Sheet>
)
