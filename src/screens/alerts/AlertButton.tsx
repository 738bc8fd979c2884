import { strings } from '@/i18n/strings'
import { Button } from '@/ui/press/Button'

type Props = { hasAlert: boolean; isLoading?: boolean; onPress: () => void }

/** Creates an alert for a target, or edits the existing one. */
export const AlertButton = ({ hasAlert, isLoading, onPress }: Props) => (
  <Button
    size="medium"
    tone={hasAlert ? 'quiet' : 'accent'}
    icon={hasAlert ? 'IconPencil' : 'IconFillBellPlusMark'}
    title={strings(hasAlert ? 'notification.edit_alert' : 'notification.set_alert')}
    isLoading={isLoading}
    onPress={onPress}
  />
)
