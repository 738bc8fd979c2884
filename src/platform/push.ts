import { Platform } from 'react-native'
import { OneSignal, OSNotificationPermission } from 'react-native-onesignal'
import type { Push } from './push.types'

export const push: Push = {
  start: (applicationId) => OneSignal.initialize(applicationId),
  phoneId: async () => (await OneSignal.User.pushSubscription.getIdAsync()) ?? '',
  askPermission: () => OneSignal.Notifications.requestPermission(false), // With true it leads to the settings after each no.
  isDenied: async () => (await OneSignal.Notifications.permissionNative()) === OSNotificationPermission.Denied,
  clear: () => {
    if (Platform.OS === 'android') OneSignal.Notifications.clearAll()
  },
}
