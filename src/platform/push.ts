import { Linking, Platform } from 'react-native'
import { type NotificationClickEvent, OneSignal, OSNotificationPermission } from 'react-native-onesignal'
import type { Push } from './push.types'

const openAddress = ({ notification: { launchURL } }: NotificationClickEvent) => {
  if (launchURL) Linking.openURL(launchURL).catch(() => {}) // The phone may have no app for this URL.
}

export const push: Push = {
  start: (applicationId) => OneSignal.initialize(applicationId),
  phoneId: async () => (await OneSignal.User.pushSubscription.getIdAsync()) ?? '',
  // With `true`, a user who has refused before would be sent to the settings.
  askPermission: () => OneSignal.Notifications.requestPermission(false),
  isDenied: async () => (await OneSignal.Notifications.permissionNative()) === OSNotificationPermission.Denied,
  openPressed() {
    if (Platform.OS === 'ios') OneSignal.Notifications.addEventListener('click', openAddress)
  },
  clear: () => {
    if (Platform.OS === 'android') OneSignal.Notifications.clearAll()
  },
}
