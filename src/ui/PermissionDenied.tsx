import { View } from 'react-native'
import { strings } from '@/i18n/strings'
import { links } from '@/platform/links'
import { Button } from './press/Button'
import { Icon } from './icons/Icon'
import { Text } from './text/Text'
import { TextType } from './text/TextType'
import { useAppColor, useClasses } from './theme/theme'

type Props = {
  /** What the permission is for, such as "Camera". */
  to: string
  /** Why the app needs it. */
  reason: string
  /** Asks for the permission again. If this function is missing, the button opens the system's settings. */
  onAsk?: () => void
}

/** Shown in place of content for which the user has denied a permission. */
export function PermissionDenied({ to, reason, onAsk }: Props) {
  const tw = useClasses()
  const { iconSecondary } = useAppColor()
  const text = onAsk ? reason : strings('permission.go_to_setting_and_turn_on_permission', { content: reason.replace(/\.$/, '') })
  return (
    <View style={tw('flex-1 px-6 items-center justify-center')}>
      <Icon name="IconSetting" size={44} color={iconSecondary} />
      <Text
        role="heading"
        type={TextType.HeadingLarge}
        twClassName="mt-4 text-center"
        label={strings('permission.permission_denied', { permission: to })}
      />
      <Text type={TextType.BodyMedium} twClassName="mt-1 mb-4 text-center text-secondary" label={text} />
      <Button
        size="small"
        tone="quiet"
        title={strings(onAsk ? 'permission.accept_permission' : 'permission.go_to_setting')}
        onPress={onAsk ?? links.openSettings}
      />
    </View>
  )
}
