import { strings } from '@/i18n/strings'
import { Button } from '@/ui/press/Button'
import { EmptyView } from '@/ui/pages/EmptyView'
import { Image } from '@/ui/pictures/Image'
import { Images } from '@/ui/pictures/Images'

/** Shown in place of a list when its filter matches nothing. */
export const NoMatches = ({ message, onReset }: { message: string; onReset: () => void }) => (
  <EmptyView message={message} picture={<Image source={Images.imgFilterIcon} twStyle="w-18 h-18" />}>
    <Button title={strings('address_page.reset_all_filters')} size="small" tone="quiet" onPress={onReset} />
  </EmptyView>
)
