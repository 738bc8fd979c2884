import { OneSignal } from 'react-native-onesignal'
import type { Push } from './push.types'

export const push: Push = {
  start: (applicationId) => OneSignal.initialize(applicationId),
  phoneId: async () => (await OneSignal.User.pushSubscription.getIdAsync()) ?? '',
  askPermission: () => OneSignal.Notifications.requestPermission(true),
  isAllowed: () => OneSignal.Notifications.getPermissionAsync(),
}
