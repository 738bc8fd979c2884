import type { RootState } from '@/data/state'
import { tellRefusal } from '@/data/toast/tellRefusal'
import type { Setting } from '@/store/setting'
import type { NotificationSystemSettings } from './records'
import { updateNotificationSettings } from './requests'
import { notificationSystemSettingsSelector } from './selectors'

/** Which news about the service the user gets. */
export const newsSetting: Setting<void, NotificationSystemSettings> = {
  stored: (state: RootState) => notificationSystemSettingsSelector(state),
  save: updateNotificationSettings,
  tellRefusal,
}
