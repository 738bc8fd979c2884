import { strings } from '@/i18n/strings'
import { Image } from '@/ui/pictures/Image'
import { PageNotice } from '@/ui/pages/PageNotice'
import { Images } from '@/ui/pictures/Images'
import { useGoBack } from '@/ui/ownPage'

/** Replaces a page whose token, address or graph the back end does not know. */
export function NotFoundPage() {
  return (
    <PageNotice
      picture={<Image source={Images.imgPageNotFound} style={{ width: 160, height: 160 }} />}
      title={strings('general.page_not_found')}
      text={strings('general.ops_nothing_here')}
      action={{ title: strings('general.back_to_home'), onPress: useGoBack() }}
    />
  )
}
