import { Linking, Platform } from 'react-native'
import { type NotificationClickEvent, OneSignal, OSNotificationPermission } from 'react-native-onesignal'
import type { Push } from './push.types'

const openAddress = ({ notification: { launchURL } }: NotificationClickEvent) => {
  if (launchURL) Linking.openURL(launchURL).catch(() => {}) // There may be no app for it.
}

export const push: Push = {
  start: (applicationId) => OneSignal.initialize(applicationId),
  phoneId: async () => (await OneSignal.User.pushSubscription.getIdAsync()) ?? '',
  askPermission: () => OneSignal.Notifications.requestPermission(false), // With true it leads to the settings after each no.
  isDenied: async () => (await OneSignal.Notifications.permissionNative()) === OSNotificationPermission.Denied,
  openPressed() {
    if (Platform.OS === 'ios') OneSignal.Notifications.addEventListener('click', openAddress)
  },
  clear: () => {
    if (Platform.OS === 'android') OneSignal.Notifications.clearAll()
  },
}
