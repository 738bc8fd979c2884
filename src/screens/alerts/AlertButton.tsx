import { strings } from '@/i18n/strings'
import { Button } from '@/ui/press/Button'

type Props = { hasAlert: boolean; isLoading?: boolean; onPress: () => void }

/** Sets the alert of a target, or changes the one that it has. */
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
