import { strings } from '@/i18n/strings'
import { Button } from '@/ui/press/Button'
import { EmptyView } from '@/ui/pages/EmptyView'
import { Icon } from '@/ui/icons/Icon'

type Props = {
  /** What failed, in plain words. */
  message?: string
  onRetry: () => void
}

/** Shown in place of data that could not be loaded, when there is no older data to show. */
export const FailedView = ({ message = strings('label.something_went_wrong'), onRetry }: Props) => (
  <EmptyView message={message} picture={<Icon name="IconXMarkCircleRed" size={32} />}>
    <Button title={strings('offline_mode.try_again')} size="small" tone="quiet" onPress={onRetry} />
  </EmptyView>
)
