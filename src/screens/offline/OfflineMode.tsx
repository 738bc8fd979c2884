import { strings } from '@/i18n/strings'
import { connectivity } from '@/platform/connectivity'
import { Icon } from '@/ui/icons/Icon'
import { useGoBack } from '@/ui/ownPage'
import { PageNotice } from '@/ui/pages/PageNotice'
import { useBackHandler } from '@/ui/useBackHandler'

/** Covers the app until the phone is online again. The back button does nothing. */
export function OfflineMode() {
  const goBack = useGoBack()
  useBackHandler(() => {})
  const tryAgain = async () => {
    if (await connectivity.isOnline()) goBack()
  }
  return (
    <PageNotice
      picture={<Icon name="IconAstronaut" size={160} />}
      title={strings('offline_mode.are_you_flying_to_the_moon')}
      text={strings('offline_mode.come_back_to_the_earth')}
      action={{ title: strings('offline_mode.try_again'), onPress: () => void tryAgain() }}
    />
  )
}
