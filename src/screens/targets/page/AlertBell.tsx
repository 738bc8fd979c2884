import { strings } from '@/i18n/strings'
import { IconButton } from '@/ui/press/IconButton'

/** The alert button of the bar at the top. */
export const AlertBell = ({ hasAlert, onPress }: { hasAlert: boolean; onPress: () => void }) => (
  <IconButton
    icon={hasAlert ? 'IconBellPlusMarkOutlinedCheck' : 'IconBellPlusMarkOutlined'}
    label={strings(hasAlert ? 'notification.edit_alert' : 'notification.set_alert')}
    onPress={onPress}
  />
)
