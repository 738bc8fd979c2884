import { OnchainAlertMethodStatus, OnchainAlertMethodType } from '@/data/alerts/records'
import { onchainAlertMethodsSelector } from '@/data/alerts/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { links } from '@/platform/links'
import { usePushDenied } from '@/screens/notifications/usePushDenied'
import { Image } from '@/ui/pictures/Image'
import { Images } from '@/ui/pictures/Images'
import { MethodCard, MethodState } from './MethodCard'

const { METHOD_APP } = OnchainAlertMethodType

/** Alerts as push notifications of this app. */
export function PushMethod() {
  const isDenied = usePushDenied()
  const methods = useAppSelector(onchainAlertMethodsSelector)
  const isBlocked = isDenied || (methods !== undefined && methods[METHOD_APP]?.status !== OnchainAlertMethodStatus.VERIFIED)
  return (
    <MethodCard
      method={METHOD_APP}
      picture={<Image source={Images.imgAppLogo} twStyle="w-10 h-10" />}
      title={strings('notification.vantorel')}
      subtitle={strings('notification.vtr_subtitle')}
      isBlocked={isBlocked}
      state={isBlocked && <MethodState icon="IconWarningMark" text={strings('notification.permission_required')} />}
      action={
        isBlocked ? { title: strings('notification.go_to_settings'), isNeeded: true, onPress: links.openSettings } : undefined
      }
    />
  )
}
