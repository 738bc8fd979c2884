import { View } from 'react-native'
import { AppRoute } from '@/config/routes'
import { OnchainAlertMethodToggle, OnchainAlertMethodType } from '@/data/alerts/records'
import { onchainAlertMethodsSelector } from '@/data/alerts/selectors'
import { useAppSelector } from '@/data/useAppSelector'
import { strings } from '@/i18n/strings'
import { links } from '@/platform/links'
import { Button } from '@/ui/press/Button'
import { navigate } from '@/ui/navigation'
import { Text } from '@/ui/text/Text'
import { TextType } from '@/ui/text/TextType'
import { useClasses } from '@/ui/theme/theme'
import { usePushDenied } from './usePushDenied'

/** Warns that push notifications are off, and opens the settings where they are turned on. */
export function PushWarning() {
  const tw = useClasses()
  const isDenied = usePushDenied()
  const methods = useAppSelector(onchainAlertMethodsSelector)
  const isOn = methods?.[OnchainAlertMethodType.METHOD_APP]?.toggle === OnchainAlertMethodToggle.ON
  if (!methods || (isOn && !isDenied)) return null
  return (
    <View style={tw('mb-3 px-4 py-3 flex-row items-center gap-3 rounded-xl bg-criticalSecondary')}>
      <Text type={TextType.BodyMedium} label={strings('permission.allow_notif_to_receive_alert')} twClassName="flex-1" />
      <Button
        size="small"
        title={strings('permission.open')}
        onPress={isDenied ? links.openSettings : () => navigate(AppRoute.NOTIFICATION_SETTING, {})}
      />
    </View>
  )
}
